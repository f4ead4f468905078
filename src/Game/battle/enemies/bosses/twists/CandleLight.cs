namespace Lanternhold;

/// <summary>
/// Before her last act the light that a mistake costs flies into her candles at once. Who comes to one sends its part home; what nobody has fetched when she is done is hers.
/// </summary>
partial class CandleTrick
{
    /// <summary>How fast it flies.</summary>
    const float flies = 11;

    readonly MoveToPosition way = new();
    readonly Dictionary<EffectView, float> taken = [];

    /// <summary>So many lights are on their way home.</summary>
    int returning;

    /// <summary>This time some of it was in her candles, and she has drunk of it.</summary>
    bool hasLent, hasDrunk;

    bool Takes => Get<BossActs>() is { IsLast: false };
    public override bool HoldsLight => taken.Count > 0 || returning > 0;
    protected override bool Dims => !hasLent && base.Dims;
    protected override string? Price => hasDrunk ? Texts.Get("battle", "drinks", Texts.Get("unit", $"unit_{boss!.UnitId}")) : null;

    static Vector2 Lantern(UnitBattleInterface keep) => keep.View.Place(UnitView.HpBarPoint).Position;

    void Take(List<EffectView> candles)
    {
        if (!Takes || BossActs.IsKeepGuarded || BattleManager.mainBuilding is not { } keep || BattleManager.IsDie(keep)) return;
        var dues = Dues();
        foreach (var candle in candles)
        {
            if (Math.Min(dues / candles.Count * keep.MaxHealth, LastTenth.Before(keep)) is not (> 0 and var light)) break;
            // no blow: the keep neither shakes nor calls for help
            keep.HealthChange(-light);
            (taken[candle], hasLent) = (light, true);
            Hold(candle, light / keep.MaxHealth);
            Fly("stolen_light", Lantern(keep), candle.Object.Position);
        }
        if (taken.Count > 0) EventGamePlayManager.Emit(EventName.GamePlay.LightLent, taken.Values.Sum() / keep.MaxHealth);
    }

    /// <summary>One reads there how much of it waits.</summary>
    static void Hold(EffectView candle, float light)
    {
        candle.Object.GetBelow<PictureView>()?.Picture = light > 0 ? Pictures.Get("lamp") : null;
        candle.Object.GetBelow<WordsView>()?.text = light > 0 ? $"+{U.FormatPercent(Percent(light) / 100f)}" : "";
    }

    void BringHome(EffectView candle)
    {
        Hold(candle, 0);
        if (!taken.Remove(candle, out var light) || BattleManager.mainBuilding is not { } keep) return;
        returning++;
        Fly("loose_light", candle.Object.Position, Lantern(keep), () =>
        {
            returning--;
            if (!BattleManager.IsDie(keep)) keep.HealthChange(light, isShowVfx: true);
        });
    }

    /// <summary>Who sees stars by then drinks nothing, nor does anybody from a hero who has fallen, or the first time.</summary>
    void DrinkRest()
    {
        var isFree = Forgives || wasFree;
        // who has been to none of them is found, and reads it then
        if (Forgives && Goes && Step > 0 && taken.Count > 0) Forgive();
        if (!isFree && Goes && taken.Count > 0 && !BattleManager.IsDie(BattleManager.mainHero) && Catchers.Take() is { } catcher)
        {
            isFree = true;
            ShowCatch(catcher);
            BossWords.Tell(Caught(catcher), saved);
        }
        foreach (var candle in taken.Keys.ToArray())
        {
            if (isFree || !Goes || BattleManager.IsDie(BattleManager.mainHero))
            {
                BringHome(candle);
                continue;
            }
            candle.Play(isOut);
            Hold(candle, 0);
            Fly("stolen_light", candle.Object.Position, Object.Position + Vector2.UnitY);
            EventGamePlayManager.Emit(EventName.GamePlay.LightDrunk, (boss!.UnitId, taken[candle]));
            taken.Remove(candle);
            hasDrunk = true;
            Learn();
        }
    }

    void Fly(string what, Vector2 from, Vector2 to, Action? lands = null)
    {
        if (PoolService.Spawn($"GamePlay/VFX/VFX_ability/boss_{what}", from) is not { } light)
        {
            lands?.Invoke();
            return;
        }
        way.Execute(light, to, flies, End, End);

        void End()
        {
            PoolService.Despawn(light);
            lands?.Invoke();
        }
    }
}
