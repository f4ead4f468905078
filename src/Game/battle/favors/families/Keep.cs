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

    public static bool HasRoof(BuildingDataContainer building) => !building.isDependency && !building.Is(UnitTag.Castle) && !building.Is(UnitTag.Tower) && !building.Is(UnitTag.Farm);

    protected override IEnumerable<UnitBattleInterface> Workers => Standing(HasRoof);

    protected override void OnStartNight()
    {
        foreach (var building in Standing(HasRoof))
        {
            if (PoolService.Spawn<BuildingTowerFavor>("GamePlay/Building/tower_favor", building.UnitTransform.Position + new Vector2(0, roof * building.Unit.Object.GetBelow<Animator>()?.Top ?? 0)) is not { } archer) return;
            archer.SetUnit(building);
            archer.Hit = target => Hurt(damage, target, DamageType.RangedDamage);
            archer.StartNight(range, seconds, looks);
        }
    }
}

/// <summary>A ring of coins around the keep: the more silver in hand, the harder it strikes, but only so much of it counts: the rest is for building.</summary>
[Favor(119, Legendary)]
sealed class TreasureRing(float radius, float damage, float harder, int most, float every, int kills) : Nightly(every)
{
    protected override IEnumerable<UnitBattleInterface> Workers => [Keep];
    public override int LikedSilver => most;
    public override string Kept => U.FormatStrength(Blow);
    public override FavorNow? Now => new("stat-attack", U.FormatStrength(damage), Kept);

    RangeView? ring;
    int felled;

    float Blow => damage * (1 + harder * Math.Clamp(EconomyInGameService.coinInGamePlay, 0, most));

    protected override void OnStartNight()
    {
        base.OnStartNight();
        felled = 0;
        ring = PoolService.Spawn<RangeView>("GamePlay/Favor/treasure_ring", Keep.UnitTransform.Position);
        if (ring.Exists()) Tween.To(ring, static ring => ring.radius, static (ring, radius) => ring.radius = radius, radius, .5f);
    }

    protected override void Strike()
    {
        foreach (var enemy in Gloam)
        {
            if (Vector2.Distance(enemy.UnitTransform.Position, Keep.UnitTransform.Position) > radius) continue;
            Hurt(Blow, enemy);
            if (BattleManager.IsDie(enemy) && ++felled % kills == 0) Pay(1, enemy);
        }
    }

    protected override void OnFinishNight()
    {
        base.OnFinishNight();
        if (ring.Exists()) PoolService.Despawn(ring);
        ring = null;
    }
}
