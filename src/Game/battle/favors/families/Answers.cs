using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

// What can be done about the boss of the coming night: who rides well may stay with him, who does not has fewer others to look after.

/// <summary>A yawn is catching: as his lamps go out, all others stand and sleep for a moment. The sooner they do, the more it is worth.</summary>
[Favor(242, Divine)]
sealed class LongYawn(float seconds) : FavorBase
{
    public override FavorNow? Now => FavorNow.Crowd;

    /// <summary>Seconds for which his mouth stays open.</summary>
    const float gapes = 3.5f;

    readonly EffectBase nap = EffectFactory.Get(EffectID.Stun)!;
    readonly Listeners lamps = [];

    /// <summary>The lamps of twins go out together.</summary>
    UnitBattleInterface? boss;

    protected override void OnInit()
    {
        nap.SetDuration(seconds, this);
        lamps.Add(UnitEventName.LampOut, Yawn);
        Hear(EventName.GamePlay.BossSpawn, boss =>
        {
            if (this.boss != null) return;
            this.boss = boss;
            lamps.Begin(boss.Observer);
        });
    }

    protected override void OnRemove() => lamps.End();

    void Yawn()
    {
        PoolService.Despawn(boss!.Unit.Get<BossTrick>()?.Above("yawn"), gapes);
        var guests = BattleManager.enemyList.FindAll(static one => !BattleManager.IsBoss(one));
        foreach (var guest in guests) Hold(guest, nap);
        if (guests.Count > 0) BossTrick.Say($"{Texts.Get("battle", "yawned")} ×{guests.Count}", boss.UnitTransform.Position + new Vector2(0, BossTrick.head), BossTrick.saved, isAlone: false);
    }
}

/// <summary>What tonight's boss asks for at last: his row below the stars shows it at once.</summary>
abstract class Menu(int more) : FavorBase
{
    protected override bool IsForTonight => true;
    internal override int Orders => IsTonight ? more : 0;
    public override FavorNow? Now => BossForecast.Of(RoadForecast.Now) is { } his ? new(BossActs.TallyOf(his.Boss), $"{his.All}", $"{his.All + more}") : null;
}

/// <summary>He has had a bite before dinner, and so have those who come before him.</summary>
[Favor(260, Legendary), Needs(Need.Boss)]
sealed class FreeSamples() : Menu(-1)
{
    public override string? Did => Texts.Get("common", "best_lamp");
}

/// <summary>Whoever answers him well is asked for more, and paid for it.</summary>
[Favor(261, Legendary), Needs(Need.Boss)]
sealed class Encore(float times) : Menu(1)
{
    internal override float Brings => IsTonight ? times : 1;
    public override string? Did => LastNight.Bill.WonBack > 0 ? Texts.Get("common", "best_encore") : null;
}
