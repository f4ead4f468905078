/*
 * Both cooldown perks register a lasting bonus with a condition, and that bonus reaches a unit
 * only when it is weighed anew. So Join and Give first change what the bonus depends on, then
 * refresh the shine, and then tell the units concerned by Perk3006RareActive. GoodCompany changes
 * who qualifies, while LastStand keeps the keep and changes the amount. ForTheHouse stands apart
 * and only listens for fallen buildings.
 */
using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

/// <summary>The tower nearest to him shoots more often.</summary>
[Perk(3006, Rare)]
sealed class GoodCompany(float sooner, float gap, float radius) : PerkBase
{
    UnitBattleInterface? tower;
    Use shine;

    protected override void OnInit()
    {
        LastingBonuses.Add(this, unit => unit == tower, RPGStatType.ReductionAttackCooldown, new(RPGStatModType.BaseAdd, sooner));
        Every(gap, () =>
        {
            var here = Owner.UnitTransform.Position;
            // With no standing tower in the radius MinBy gives null, and Join then lets the last
            // one go.
            Join(BattleManager.TowerList.SelectMany(BuildingService.GetStanding)
                .Where(one => Vector2.Distance(one.UnitTransform.Position, here) <= radius)
                .MinBy(one => Vector2.DistanceSquared(one.UnitTransform.Position, here)));
        });
    }

    void Join(UnitBattleInterface? nearest)
    {
        // The same tower again, or none again, needs nothing, and its shine goes on undisturbed.
        if (nearest == tower) return;
        var last = tower;
        tower = nearest;
        shine.End();
        if (tower != null) shine = Shine(tower);
        // The old tower must be asked too, or it would keep the bonus. The two differ here, so
        // none is served twice.
        foreach (var one in (UnitBattleInterface?[])[last, nearest])
        {
            if (one == null) continue;
            LastingBonuses.GiveTo(one);
            one.Observer.Emit(UnitEventName.Perk3006RareActive);
        }
    }

    /// <summary>Whoever is quicker shines.</summary>
    public static Use Shine(UnitBattleInterface one) => new(one.ShowEffect("GamePlay/Effect/effect_quick", UnitView.EffectLeg));

    protected override void OnFinishNight() => Join(null);
}

/// <summary>A building that falls makes him angry for a while.</summary>
[Perk(3006, Unique)]
sealed class ForTheHouse(float attack, float seconds) : PerkBase
{
    protected override void OnInit()
    {
        // One step already reaches the cap, so several fallen buildings do not add up.
        var anger = Growing(RPGStatType.Attack, attack, cap: attack, pause: seconds);
        Hear(EventName.GamePlay.BuildingDie, _ => anger.Grow());
    }
}

/// <summary>When no tower stands, he and the keep do their work.</summary>
[Perk(3006, Divine)]
sealed class LastStand(float speed) : PerkBase
{
    RPGStatModifier faster = null!;
    /// <summary>
    /// Registered once in OnInit and changed in place by Give.
    /// </summary>
    readonly RPGStatModifier sooner = new(RPGStatModType.BaseAdd, 0);
    readonly List<Use> shine = [];

    protected override void OnInit()
    {
        faster = Hold(RPGStatType.AttackSpeed, kind: RPGStatModType.BaseAdd);
        LastingBonuses.Add(this, unit => unit == BattleManager.mainBuilding, RPGStatType.ReductionAttackCooldown, sooner);
        // Nothing to do here at the end, since OnFinishNight takes the bonus back.
        Nightly(Weigh, static () => { });
        Hear(EventName.GamePlay.BuildingDie, _ => Weigh());
    }

    void Weigh() => Give(IsNight && !BattleManager.TowerList.SelectMany(BuildingService.GetStanding).Any() ? speed : 0);

    void Give(float value)
    {
        // Buildings may fall while the bonus already holds, and the effects must not be shown
        // twice.
        if (value == faster.Value) return;
        faster.Value = sooner.Value = value;
        foreach (var one in shine) one.End();
        shine.Clear();
        if (value > 0) foreach (var one in (UnitBattleInterface?[])[Owner, BattleManager.mainBuilding]) if (one != null) shine.Add(GoodCompany.Shine(one));
        BattleManager.mainBuilding?.Observer.Emit(UnitEventName.Perk3006RareActive);
    }

    protected override void OnFinishNight() => Give(0);
}
