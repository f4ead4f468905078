namespace Lanternhold;

/// <summary>
/// Silver that can be seen: it bursts out of the castle and the houses when a night is won, lies there until the day comes, and flies to the purse.
/// The purse has it already; more coins than can be told apart are not shown.
/// </summary>
public sealed class CoinFlyController : BattleListener
{
    const int most = 60, heard = 2;
    const float dropRadius = 1.5f, jumpHeight = 1, jumpDuration = .5f, flight = .55f, apart = .015f;

    /// <summary>The plate that the coins fly to.</summary>
    [Field(Required = true)] public Element containerCoin = null!;

    readonly List<SceneObject> lying = [];

    public override void OnCreate()
    {
        Hear(EventName.GamePlay.AddCoinWinWave, silver => { if (BattleManager.mainBuilding is { } castle) Burst(castle.UnitTransform.Position, silver); });
        foreach (var income in (Event<CoinFlyDelivery>[])[EventName.GamePlay.Building.FarmBuildIncome, EventName.GamePlay.Building.HouseBuildIncome])
            Hear(income, coin => Burst(coin.position, 1));
        Hear(EventName.GamePlay.FinishNight, Collect);
        Hear(Morning.Texts, Collect);
        Hear(EventName.GamePlay.Building.CancelUpgradeBuilding, Return);
        Hear(EventName.GamePlay.Building.Ordered, Pay);
    }

    /// <summary>What was to be a building goes back at once.</summary>
    void Return(Vector2[] places)
    {
        foreach (var place in places) if (PoolService.Spawn("GamePlay/Misc/coin", place) is { } coin) lying.Add(coin);
        Collect();
    }

    /// <summary>What is promised leaves the purse at once.</summary>
    void Pay(Vector2[] places)
    {
        containerCoin.Object.Swell(1.12f, .12f);
        for (var i = 0; i < places.Length; i++)
        {
            var place = places[i];
            if (PoolService.Spawn("GamePlay/Misc/coin", Purse) is { } coin) Fly(coin, i, () => place);
        }
    }

    Vector2 Purse => Camera.ToWorld(containerCoin.OnWindow.Centre);

    void Burst(Vector2 from, float amount)
    {
        for (var i = 0; i < amount && lying.Count < most; i++)
        {
            if (PoolService.Spawn("GamePlay/Misc/coin", from) is not { } coin) return;
            lying.Add(coin);
            // what comes by day, or in the middle of a fight, is not left lying about
            if (!BattleManager.IsWinWave || !BattleManager.IsNight) this.DelayMethod(jumpDuration, Collect);
            var way = Rng.Game.InDisc();
            way = way == Vector2.Zero ? way : Vector2.Normalize(way) * Rng.Game.Range(dropRadius / 2, dropRadius);
            coin.JumpTo(from + way * .7f, jumpHeight, jumpDuration / 2).On(Clock.Unscaled)
                .Then(() => coin.JumpTo(from + way, jumpHeight * .4f, jumpDuration / 2).On(Clock.Unscaled));
        }
    }

    void Collect()
    {
        for (var i = 0; i < lying.Count; i++) Fly(lying[i], i, () => Purse, () => containerCoin.Object.Swell(1.12f, .12f));
        lying.Clear();
    }

    static void Fly(SceneObject coin, int turn, Func<Vector2> to, Action? then = null)
    {
        var from = coin.Position;
        Tween.Run(coin, 0f, 1f, flight, part => coin.Position = Vector2.Lerp(from, to(), part)).With(Ease.InQuad).On(Clock.Unscaled).After(turn * apart).Then(() =>
        {
            if (turn < heard) SoundManager.PlaySoundGamePlay("coin_generate");
            PoolService.Despawn(coin);
            then?.Invoke();
        });
    }
}
