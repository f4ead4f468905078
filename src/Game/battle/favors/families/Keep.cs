/*
 * Lets favors post something on a building: cannons on the keep's roof, archers on buildings, a
 * bonus for one tower, and a ring around the keep that puts weakened guests to bed. Each derives
 * from FavorBase and works through its hooks: OnInit places things or registers bonuses and
 * listeners, OnStartNight sets up the night, and pooled objects that a favor holds in a field go
 * back in OnFinishNight or OnRemove. The favors share no fields of their own; they read the same
 * battle state, such as standing buildings, guests and silver in hand.
 */
using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

[Favor(117, Unique, Legendary)]
sealed class RoofCannon(float damage, float seconds, float range, float splash, int count) : FavorBase
{
    readonly List<Cannon> cannons = [];

    protected override IEnumerable<UnitBattleInterface> Workers => [Keep];

    protected override void OnRemove() => cannons.ForEach(static cannon => PoolService.Despawn(cannon));

    protected override void OnInit()
    {
        // Without an anchor on the keep's model there is no cannon. A failed spawn further down
        // ends the loop, but the cannons placed before it stay.
        if (Keep.Unit.Object.GetBelow<CannonAnchor>() is not { } roof) return;
        for (var i = 0; i < count; i++)
        {
            var place = roof.GetEmptyAnchor();
            if (PoolService.Spawn<Cannon>("GamePlay/Building/cannon", place.Position, parent: place) is not { } cannon) return;
            cannons.Add(cannon);
            cannon.SetData(new(
                new() { statType = RPGStatType.Attack, statValue = damage }, new() { statType = RPGStatType.AttackSpeed, statValue = seconds },
                new() { statType = RPGStatType.AttackRange, statValue = range }, new() { statType = RPGStatType.SkillRadius, statValue = splash }), this);
        }
    }
}

/// <summary>Somebody with a bow sits on every building that has none of its own.</summary>
[Favor(120, Unique, Legendary), Needs(Need.Roofs)]
sealed class RoofArchers(float damage, float range, float seconds) : FavorBase
{
    public override FavorNow? Now => FavorNow.Many("people", Standing(HasRoof).Count);
    public override int Sends(BuildingDataContainer building) => building.Level == 0 && HasRoof(building) ? 1 : 0;

    const float looks = .3f, roof = .72f;

    /// <summary>
    /// The count shown, the workers and the spawning at dusk all use this one test, so they agree
    /// on who gets an archer.
    /// </summary>
    public static bool HasRoof(BuildingDataContainer building) => !building.isDependency && !building.Is(UnitTag.Castle) && !building.Is(UnitTag.Tower) && !building.Is(UnitTag.Farm);

    protected override IEnumerable<UnitBattleInterface> Workers => Standing(HasRoof);

    protected override void OnStartNight()
    {
        foreach (var building in Standing(HasRoof))
        {
            // Without an Animator the whole product is null and becomes 0, so the archer stands at
            // the building's own position. With a Top of 2 he stands .72 * 2 = 1.44 above it. If a
            // spawn fails, the buildings after it get nobody tonight.
            if (PoolService.Spawn<BuildingTowerFavor>("GamePlay/Building/tower_favor", building.UnitTransform.Position + new Vector2(0, roof * building.Unit.Object.GetBelow<Animator>()?.Top ?? 0)) is not { } archer) return;
            archer.SetUnit(building);
            archer.Hit = target => Hurt(damage, target, DamageType.RangedDamage);
            archer.StartNight(range, seconds, looks);
        }
    }
}

/// <summary>All eyes are on one, so it pays to raise that: of the highest the one past which most come tonight. Its mark leaves it only for a higher one.</summary>
[Favor(249, Legendary), Needs(Need.Towers)]
sealed class TeachersPet(int more) : FavorBase
{
    /// <summary>
    /// Kept when the mark goes, because Highest prefers the present pet among towers of equal
    /// level.
    /// </summary>
    BuildingDataContainer? pet;
    SceneObject? mark;

    public override FavorNow? Now => Highest() is { } tower ? FavorNow.Times("people", Passing(tower)) : null;
    public override bool IsUnfelt => BattleManager.IsForetold && Now == null;
    protected override bool IsForTonight => true;
    protected override IEnumerable<UnitBattleInterface> Workers => pet == null ? [] : [pet];

    /// <summary>
    /// Level decides first, then being the pet already, then the guests passing, then the id, so
    /// that the choice is repeatable. A pet of level 2 with 5 guests keeps its place against
    /// another of level 2 with 20, but loses it to any of level 3.
    /// </summary>
    BuildingDataContainer? Highest() => Standing(Whom.IsTower).OrderByDescending(static tower => tower.Level).ThenByDescending(tower => tower == pet).ThenByDescending(Passing).ThenBy(static tower => tower.UniqueId).FirstOrDefault();

    static int Passing(BuildingDataContainer tower) => RoadPosts.RoadOf(tower)?.Guests ?? 0;

    protected override void OnInit()
    {
        // Registered once: the condition reads the pet whenever it is asked, so a change of pet
        // needs no new bonus.
        LastingBonuses.Add(this, unit => IsTonight && unit == pet, RPGStatType.BuildingTargetCount, new(RPGStatModType.BaseAdd, more));
        Hear(EventName.GamePlay.Building.BuildOrUpgradeSuccess, Choose);
        // a saved battle goes on
        Hear(EventName.GamePlay.IndicatorShow, Choose);
    }

    protected override void OnPick() => Choose();
    protected override void OnFinishNight() => OnRemove();

    protected override void OnRemove()
    {
        if (mark.Exists()) PoolService.Despawn(mark);
        mark = null;
    }

    void Choose()
    {
        // The choice is frozen during the night. The same tower passes only if its mark is gone,
        // and then gets a new one.
        if (!IsTonight || LastingBonuses.IsNight || Highest() is not { } tower || tower == pet && mark.Exists()) return;
        OnRemove();
        pet = tower;
        mark = PoolService.Spawn("GamePlay/Favor/pet", tower.UnitTransform.Position, parent: tower.UnitTransform);
    }
}

/// <summary>A ring of coins around the keep: who is tired goes to bed there, the sooner the more silver is in hand. Only so much of it counts: the rest is for building.</summary>
[Favor(119, Legendary)]
sealed class TreasureRing(float radius, float tired, float more, int most, float every, int kills) : Nightly(every)
{
    protected override IEnumerable<UnitBattleInterface> Workers => [Keep];
    public override int LikedSilver => most;
    public override string Kept => Texts.Get("battle", "kept_tired", U.FormatPercent(Tired));
    public override FavorNow? Now => new("heal", U.FormatPercent(tired), U.FormatPercent(Tired), "main=red");

    /// <summary>How brightly it shines as it sends somebody to bed, and for how long.</summary>
    const float shines = .5f, fades = .8f;

    RangeView? ring;
    float filled;
    int felled;

    /// <summary>Who has no more of his health left is tired.</summary>
    float Tired => tired + more * Math.Clamp(EconomyInGameService.coinInGamePlay, 0, most);

    protected override void OnStartNight()
    {
        // The base starts the interval that calls Strike, so guests are still sent to bed if the
        // ring can't be spawned.
        base.OnStartNight();
        felled = 0;
        ring = PoolService.Spawn<RangeView>("GamePlay/Favor/treasure_ring", Keep.UnitTransform.Position);
        if (!ring.Exists()) return;
        // Shine changes the fill of a pooled view, so its own value is remembered to fade back to
        // and to restore at dawn.
        filled = ring.filled;
        Tween.To(ring, static ring => ring.radius, static (ring, radius) => ring.radius = radius, radius, .5f);
    }

    protected override void Strike()
    {
        foreach (var guest in Gloam)
        {
            if (BattleManager.IsBoss(guest) || BattleManager.IsDie(guest) || Vector2.Distance(guest.UnitTransform.Position, Keep.UnitTransform.Position) > radius) continue;
            // Read before the blow, since afterwards the share he had left is lost and Help could
            // not be reckoned.
            var left = guest.CurrentHealth / guest.MaxHealth;
            if (left > Tired) continue;
            Hurt(guest.MaxHealth, guest);
            if (!BattleManager.IsDie(guest)) continue;
            // he would have gone on, however little was left of him
            Help(1 - left, guest);
            PoolService.Spawn("GamePlay/Favor/gold_burst", guest.UnitTransform.Position);
            // Counts over the whole night, not per strike: with kills at 5, the 5th and the 10th
            // pay one silver each.
            if (++felled % kills == 0) Pay(1, guest);
            Shine();
        }
    }

    void Shine()
    {
        if (!ring.Exists()) return;
        ring.filled = shines;
        Tween.To(ring, static ring => ring.filled, static (ring, filled) => ring.filled = filled, filled, fades);
    }

    protected override void OnFinishNight()
    {
        base.OnFinishNight();
        if (ring.Exists())
        {
            // The night may end in the middle of a fade, and the next user of the pooled ring
            // would find it too bright.
            ring.filled = filled;
            PoolService.Despawn(ring);
        }
        ring = null;
    }
}
