namespace Lanternhold;

/// <summary>
/// What a boss of the maps asks of the player: again and again it marks the place where the hero stands with a ring, which bursts a moment later.
/// Who steps out loses nothing. One that finds him hurts him, and dims the lantern that he keeps: so who only stands there loses it, however strong he is.
/// With each phase there is one more in a row; without phases, with each third of its health.
/// </summary>
public sealed class BossRings : Component
{
    const string ring = "GamePlay/VFX/VFX_ability/boss_ring";

    /// <summary>World units from which it sees the hero; seconds until the first ring of a phase, and from one to the next in a row.</summary>
    const float sight = 13, first = 1.5f, gap = .9f;
    const int acts = 3;

    /// <summary>Which part of his health a ring takes from the hero, and which from the keep; what it takes from others is a part of the boss's attack.</summary>
    [Field] public float hurts = .2f, dims = .1f, others = .5f;

    /// <summary>Seconds from one row to the next.</summary>
    [Field] public float interval = 5;

    /// <summary>Those that are about to burst: where, and when by the clock of skills.</summary>
    public static readonly List<(Vector2 Place, double Bursts)> Shown = [];

    /// <summary>So far a ring reaches, and seconds until it bursts.</summary>
    public const float Radius = 1.7f, Warning = 1.6f;

    /// <summary>One is about to burst there: whoever is sent anywhere now has to get out.</summary>
    public static bool IsUnder(Vector2 place)
    {
        foreach (var (ring, bursts) in Shown) if (bursts > SkillClock.Now && Vector2.DistanceSquared(ring, place) < Radius * Radius) return true;
        return false;
    }

    double next;
    int act;

    static BossRings() => Host.AtEnd(Shown.Clear);

    public override void OnEnable() => (act, next) = (0, double.MaxValue);

    public override void OnFrame()
    {
        if (!BattleManager.IsNight || Get<IUnitBody>()?.UnitOfBody is not { } boss || BattleManager.IsDie(boss)) return;
        if (BattleManager.mainHero is not { } hero || Vector2.Distance(hero.UnitTransform.Position, Object.Position) > sight) return;
        var now = boss.Unit.Parts.ability is BossAbility { MaxPhase: > 0 } phases ? phases.currentPhase : 1 + (int)((1 - boss.CurrentHealth / boss.MaxHealth) * acts);
        if (now > act) (act, next) = (now, Time.Now + first);
        if (Time.Now < next || BattleManager.IsDie(hero)) return;
        next = Time.Now + interval;
        Row(boss).Forget($"The rings of {boss}");
    }

    async Task Row(UnitBattleInterface boss)
    {
        for (var i = Math.Min(act, acts); i > 0; i--)
        {
            if (!BattleManager.IsNight || BattleManager.IsDie(boss) || BattleManager.mainHero is not { } hero || BattleManager.IsDie(hero)) return;
            Lay(boss, hero);
            await SkillClock.Wait(gap);
        }
    }

    void Lay(UnitBattleInterface boss, UnitBattleInterface hero)
    {
        var place = hero.UnitTransform.Position;
        Shown.RemoveAll(static old => old.Bursts < SkillClock.Now);
        Shown.Add((place, SkillClock.Now + Warning));
        PoolService.Spawn<BattleComponent>(ring, place).StartLogic(boss.Unit, OnTriggerAction: struck =>
        {
            if (struck != hero) { if (!struck.UnitId.IsBuilding()) BattleManager.TakeDamageRaw(boss.GetStat(RPGStatType.Attack) * others, struck, attackUnitBattleInterface: boss); }
            else Find(boss, hero);
        });
    }

    void Find(UnitBattleInterface boss, UnitBattleInterface hero)
    {
        BattleManager.TakeDamageRaw(hero.MaxHealth * hurts, hero, attackUnitBattleInterface: boss);
        if (dims > 0 && BattleManager.mainBuilding is { } keep) BattleManager.TakeDamageRaw(keep.MaxHealth * dims, keep, attackUnitBattleInterface: boss);
        EventGamePlayManager.Emit(EventName.GamePlay.RingFound);
    }
}
