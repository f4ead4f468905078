/*
 * Hurts the Gloam around something that falls, or whoever strikes a building. Blast.Explode deals
 * the damage around a place; FallingMasonry calls it when a tower dies, and the Parting cards when
 * the hero or a troop does. Thorns needs no radius: it answers a Struck event by hurting that one
 * attacker.
 */
using static Lanternhold.EnumBase.Rarity;
using static Lanternhold.Whom;

namespace Lanternhold;

/// <summary>Who goes, goes with a bang.</summary>
abstract class Blast : FavorBase
{
    const int most = 10;
    readonly List<IUnitBody> near = [];

    protected void Explode(Vector2 place, float damage, float radius)
    {
        if (PoolService.Spawn("GamePlay/Favor/bang", place) is { } bang) bang.LocalScale = new(radius);
        // At most ten living Gloam are hit, each for the full damage wherever they stand in the
        // radius.
        U.GetNearTargets(place, radius, GameConstant.Faction.Gloam, most, near, static body => !BattleManager.IsDie(body.UnitOfBody));
        // Walks a copy, because a death caused here could set off another blast of this card,
        // which would refill the shared list.
        foreach (var body in near.ToArray()) Hurt(damage, body.UnitOfBody);
    }
}

[Favor(104, Rare, Epic, Unique), Needs(Need.Towers)]
sealed class FallingMasonry(float damage) : Blast
{
    const float radius = 1.6f;

    public override FavorNow? Now => FavorNow.Of(IsTower);

    protected override void OnInit() => Hear(EventName.GamePlay.BuildingDie, fallen =>
    {
        if (!fallen.Is(UnitTag.Tower)) return;
        SoundManager.PlaySoundGamePlay("masonry_falls");
        Explode(fallen.UnitTransform.Position, damage, radius);
    });
}

abstract class Parting(float damage, float radius) : Blast
{
    /// <summary>
    /// Stack raises the damage but not the radius: damage 30 at Stack 3 deals 90 to each. Deaths by
    /// day set off nothing.
    /// </summary>
    void Bang(UnitBattleInterface who) { if (BattleManager.IsNight) Explode(who.UnitTransform.Position, damage * Stack, radius); }

    protected void OfHero() => Hear(EventName.GamePlay.HeroDie, () => Bang(Hero));
    protected void OfTroops() => Hear(EventName.GamePlay.TroopsDie, Bang);
}

/// <summary>
/// Number 111 goes with three classes, told apart by rarity: Rare for the hero, Epic for troops,
/// Unique for both.
/// </summary>
[Favor(111, Rare)] sealed class HerosParting(float damage, float radius) : Parting(damage, radius) { protected override void OnInit() => OfHero(); }

[Favor(111, Epic), Needs(Need.Troops)]
sealed class TroopsParting(float damage, float radius) : Parting(damage, radius)
{
    public override FavorNow? Now => FavorNow.Of(IsTroop);
    protected override void OnInit() => OfTroops();
}

[Favor(111, Unique)]
sealed class EverybodysParting(float damage, float radius) : Parting(damage, radius)
{
    public override FavorNow? Now => FavorNow.Of(IsTroop);

    protected override void OnInit()
    {
        OfHero();
        OfTroops();
    }
}

/// <summary>Louder with each pick.</summary>
[Favor(224, Unique), Needs(Need.Troops)]
sealed class LoudGoodbye(float damage, float radius) : Parting(damage, radius)
{
    public override FavorNow? Now => FavorNow.Of(IsTroop);
    protected override bool IsStack => true;
    protected override void OnInit() => OfTroops();
}

/// <summary>Whoever strikes a building by hand regrets it.</summary>
abstract class Thorns(float damage, Func<UnitBattleInterface, bool> on) : FavorBase
{
    public override FavorNow? Now => FavorNow.Of(on);

    protected override void OnInit() => Hear(EventName.GamePlay.Struck, hit =>
    {
        // Only a living enemy whose own damage type is melee is hurt, so those who shoot at the
        // building get off free.
        if (!hit.defender.UnitId.IsBuilding() || !on(hit.defender) || hit.GetAttacker() is not EnemyDataContainer { DamageType: DamageType.MeleeDamage } attacker || BattleManager.IsDie(attacker)) return;
        PoolService.Spawn("GamePlay/Favor/thorns", attacker.UnitTransform.Position);
        Hurt(damage, attacker);
    });
}

[Favor(105, Rare), Favor(226, Unique)] sealed class PricklyKeep(float damage) : Thorns(damage, IsKeep);
[Favor(105, Epic), Favor(225, Unique), Needs(Need.Towers)] sealed class PricklyTowers(float damage) : Thorns(damage, IsTower);
/// <summary>
/// Accepts any defender, as Thorns has already made sure that it is a building.
/// </summary>
[Favor(105, Unique)] sealed class PricklyWalls(float damage) : Thorns(damage, static _ => true);
