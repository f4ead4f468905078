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

/// <summary>
/// A bargain with tonight's boss: he fights in another way, which pays the player, and costs him something in the same fight. His row below the stars shows at once what he will ask for.
/// </summary>
/// <param name="more">So many things more he wants at last, or fewer.</param>
/// <param name="times">So many times as much light each answer brings home.</param>
abstract class Bargain(BossMood mood, int more = 0, float times = 1) : FavorBase
{
    int answers, mistakes;

    protected override bool IsForTonight => true;
    internal override BossMood? Mood => IsTonight ? mood : null;
    internal override int Orders => IsTonight ? more : 0;
    internal override float Brings => IsTonight ? times : 1;
    public override FavorNow? Now => more != 0 && BossForecast.Of(RoadForecast.Now) is { } his ? new(BossActs.TallyOf(his.Boss), $"{his.All}", $"{his.All + more}") : null;

    /// <summary>What it was good for, and how often he has paid for it.</summary>
    public override string? Did => times > 1 && LastNight.Bill.WonBack is >= .005f and var light ? Texts.Get("common", "best_encore", U.FormatPercent(light)) : more < 0 ? Texts.Get("common", "best_lamp")
        : answers + mistakes > 0 ? Texts.Get("common", "best_answers", answers, answers + mistakes) : null;

    protected override void OnInit()
    {
        Hear(EventName.GamePlay.BossSpawn, boss => Greet(boss).Forget($"{this} over {boss}"));
        Hear(EventName.GamePlay.TrickAnswered, _ => answers++);
        Hear(EventName.GamePlay.TrickFound, _ => mistakes++);
    }

    protected override void OnStartNight() => (answers, mistakes) = (0, 0);

    /// <summary>As soon as he is seen one sees whose doing it is.</summary>
    async Task Greet(UnitBattleInterface boss)
    {
        await Wait.Until(() => BattleManager.IsDie(boss) || boss.Unit.Get<BossTrick>() is { HasEntered: true }, SceneLoadAsync.WhileScene);
        if (IsTonight && !BattleManager.IsDie(boss)) ShowOver(boss);
    }
}

/// <summary>She has had a bite before dinner, and is thirsty now.</summary>
[Favor(260, Legendary), Needs(Need.Boss)] sealed class FreeSamples(float deeper) : Bargain(new(Thirst: 1 + deeper), more: -1);

/// <summary>Whoever answers him well is asked for more, and paid for it.</summary>
[Favor(261, Legendary), Needs(Need.Boss)] sealed class Encore(float times) : Bargain(BossMood.Usual, more: 1, times);

/// <summary>She is half asleep, and who wakes her is sorry.</summary>
[Favor(262, Legendary), Needs(Need.Boss)] sealed class BedtimeTea(float longer, float toll) : Bargain(new(Time: 1 + longer, Toll: toll));

/// <summary>He wants to run into as many as he can.</summary>
[Favor(263, Legendary), Needs(Need.Boss)] sealed class PaidByTheRock(float times, float faster) : Bargain(new(Time: 1 / (1 + faster)), times: times);

/// <summary>He swallows two at once.</summary>
[Favor(264, Legendary), Needs(Need.Boss)] sealed class SkippedLunch(float wider) : Bargain(new(Fire: 1 + wider), more: -1);

/// <summary>An hour is missing tonight.</summary>
[Favor(265, Legendary), Needs(Need.Boss)] sealed class DaylightSaving(float times, float less) : Bargain(new(Time: 1 - less), times: times);
