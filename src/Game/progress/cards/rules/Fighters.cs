/*
 * Holds the rules whose effect depends on what happens in the battle: silver at dusk, returns of
 * the hero, troops at nightfall, a glow around him, and friends who are called at night. The first
 * three register their modifiers once in OnInit and afterwards only change the Value of those same
 * objects, while a condition on IsNight keeps them out of the day. WarmHandshake has a glow and a
 * thread that OnRemove ends after each night. Friends gives its gains to whoever an event brings,
 * and its subclasses supply the stats.
 */
using static Lanternhold.EnumBase.RPGStatModType;

namespace Lanternhold;

/// <summary>What the purse holds at dusk makes the hero stronger for the whole night.</summary>
[Card(50027, CardTarget.Hero)]
sealed class JinglingPockets(float attack, int silver, int most) : CardBase
{
    readonly RPGStatModifier stronger = new(BasePercent);

    /// <summary>
    /// From this sum on the bonus no longer grows: 50 coins with silver at 10 and most at 5.
    /// </summary>
    public override int LikedSilver => silver * most;
    /// <summary>
    /// Shows the value fixed at dusk while there is one, otherwise what the purse would give now.
    /// </summary>
    public override string Kept => Texts.Get("battle", "kept_blows", U.FormatPercent(stronger.Value > 0 ? stronger.Value : Counted));

    /// <summary>
    /// The division is between whole numbers, so only full portions count. With attack at 0.05,
    /// silver at 10 and most at 5, 37 coins make 3 portions and 0.15, and 80 coins stop at 5
    /// portions and 0.25.
    /// </summary>
    float Counted => attack * Math.Clamp((int)EconomyInGameService.coinInGamePlay / silver, 0, most);

    protected override void OnInit() => LastingBonuses.Add(this, unit => LastingBonuses.IsNight && IsMeant(unit), RPGStatType.Attack, stronger);
    protected override void OnStartNight() => stronger.Value = Counted;
    protected override void OnFinishNight() => stronger.Value = 0;
}

/// <summary>Whoever gets up again is stronger, until the morning.</summary>
[Card(50029, CardTarget.Hero)]
sealed class NotToday(float sooner, float attack, float health, int most) : CardBase
{
    readonly RPGStatModifier stronger = new(BasePercent), tougher = new(BasePercent);
    /// <summary>
    /// Returns in this night, up to most. Both modifiers are this number times their share, so all
    /// three change together in Count.
    /// </summary>
    int returns;

    protected override void OnInit()
    {
        // The bonus on the respawn has its value from the start; the other two get theirs from
        // Count.
        foreach (var (stat, bonus) in ((RPGStatType, RPGStatModifier)[])[(RPGStatType.RespawnCooldown, new(BasePercent, sooner)), (RPGStatType.Attack, stronger), (RPGStatType.Health, tougher)])
            LastingBonuses.Add(this, unit => LastingBonuses.IsNight && IsMeant(unit), stat, bonus);
        Hear(EventName.GamePlay.HeroRevive, () => Count(Math.Min(most, returns + 1)));
    }

    protected override void OnStartNight() => Count(0);
    void Count(int now) => (returns, stronger.Value, tougher.Value) = (now, attack * now, health * now);
}

/// <summary>The more troops there are at nightfall, the stronger.</summary>
[Card(50037, CardTarget.Hero), Card(50068, CardTarget.Troops)]
sealed class StrengthInNumbers(float health, float attack, float most) : CardBase
{
    readonly RPGStatModifier tougher = new(BasePercent), stronger = new(BasePercent);

    protected override void OnInit()
    {
        LastingBonuses.Add(this, unit => LastingBonuses.IsNight && IsMeant(unit), RPGStatType.Health, tougher);
        LastingBonuses.Add(this, unit => LastingBonuses.IsNight && IsMeant(unit), RPGStatType.Attack, stronger);
        BattleDay.At(Nightfall.Troops, Count);
    }

    /// <summary>
    /// Takes out the same method that OnInit put in; left there, it would go on counting for a card
    /// that is gone.
    /// </summary>
    protected override void OnRemove() => BattleDay.Stop(Nightfall.Troops, Count);

    /// <summary>What comes at nightfall takes nothing from the night before.</summary>
    protected override void OnFinishNight() => tougher.Value = stronger.Value = 0;

    void Count()
    {
        // An empty list still counts as one troop. With health at 0.02 and most at 0.3, 10 troops
        // give 0.2 and 20 stop at 0.3.
        var troops = Math.Max(1, BattleManager.allyList.Count);
        (tougher.Value, stronger.Value) = (Math.Min(most, health * troops), Math.Min(most, attack * troops));
    }
}

/// <summary>By night the hero has a glow around him. Each second the troop in it that is nearest to him feels better.</summary>
[Card(50041, CardTarget.Troops)]
sealed class WarmHandshake(float part) : CardBase
{
    const float reach = 4;
    ProgressThread? thread;
    BattleComponent? glow;
    /// <summary>
    /// Tells whether the present glow still lasts. The field glow keeps its old reference after the
    /// light has ended, so Heal asks here first.
    /// </summary>
    Use lit;

    protected override void OnInit()
    {
        Hear(EventName.GamePlay.HeroDie, () => lit.End());
        Hear(EventName.GamePlay.HeroRevive, Light);
    }

    protected override void OnStartNight()
    {
        Light();
        thread = ThreadService.IntervalInBattle(thread, 1, ToString()).Subscribe(Heal).Start();
    }

    protected override void OnFinishNight() => OnRemove();

    protected override void OnRemove()
    {
        thread?.Dispose();
        lit.End();
    }

    void Light()
    {
        // The earlier glow ends before a new one comes, so two never burn at once. The question
        // for the night comes second, so a return by day lights nothing.
        lit.End();
        if (!BattleManager.IsNight) return;
        glow = PoolService.Spawn<BattleComponent>("GamePlay/Cards/50041", Hero.UnitTransform.Position, parent: Hero.UnitTransform);
        lit = new(glow?.Object);
        glow.StartLogic(Hero.Unit, radius: reach, isShowImpact: false);
    }

    void Heal()
    {
        // Squared distances give the same order as real ones. Dead troops that are still in the
        // glow are passed over, and when nobody is left this second heals no one.
        if (!lit.Lasts || glow!.unitStay.OfType<TroopsDataContainer>().Where(static troop => !BattleManager.IsDie(troop))
            .MinBy(static troop => Vector2.DistanceSquared(troop.UnitTransform.Position, Hero.UnitTransform.Position)) is not { } nearest) return;
        var health = nearest.MaxHealth * part;
        nearest.HealthChange(health, isShowVfx: true);
        BattleManager.ShowDamage(health, nearest.UnitTransform.Position, EnumBase.HealChangeTypes.Regend);
    }
}

// ---- those whom something calls in the middle of a night

/// <summary>They are better than others.</summary>
abstract class Friends(RPGStatModType kind, params (RPGStatType Stat, float Value)[] gains) : CardBase
{
    protected override void OnInit() => Hear(EventName.GamePlay.Card50069Buff, friend =>
    {
        if (!BattleManager.IsNight) return;
        foreach (var (stat, value) in gains) BattleManager.BonusStats(friend, stat, new(kind, value, this));
    });
}

[Card(50141, CardTarget.Troops)] sealed class StrongFriends(float health, float attack) : Friends(BasePercent, (RPGStatType.Health, health), (RPGStatType.Attack, attack));
[Card(50153, CardTarget.Troops)] sealed class CheekyFriends(float chance, float damage) : Friends(BaseAdd, (RPGStatType.CritChance, chance), (RPGStatType.CritDamage, damage));

/// <summary>Some of them go straight back to bed.</summary>
[Card(50069, CardTarget.Troops)]
sealed class RiskyRecruits(float attack, float health, float tired) : Friends(BasePercent, (RPGStatType.Attack, attack), (RPGStatType.Health, health))
{
    protected override void OnInit()
    {
        // Without the base call the recruits would run the risk and get no gains.
        base.OnInit();
        // A yes that is already there stays, whatever the chance says here, and the chance is
        // rolled only by night.
        Hear(EventName.GamePlay.Card50069Check, question => question.falls |= BattleManager.IsNight && Rng.Game.Chance(tired));
    }
}
