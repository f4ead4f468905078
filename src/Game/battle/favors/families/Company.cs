using static Lanternhold.EnumBase.Rarity;
using static Lanternhold.Whom;

namespace Lanternhold;

/// <summary>Troops that step out of a building at nightfall.</summary>
abstract class Company : FavorBase
{
    protected void Summon(int troop, int count, int level, UnitBattleInterface from)
    {
        // in front of the door, beside each other
        var door = from.UnitTransform.Position - new Vector2(0, from.Is(UnitTag.Castle) ? 1.6f : .9f);
        for (var i = 0; i < count; i++)
        {
            if (BattleManager.SpawnAlly(troop, level, door + new Vector2((i - (count - 1) / 2f) * .6f, i % 2 * -.4f)) is not { } guest) return;
            touched.Add(guest);
            PoolService.Spawn("GamePlay/Effect/effect_spawn", guest.UnitTransform.Position);
        }
    }
}

[Favor(110, Rare, Epic)]
sealed class NightRecruits(int troop, int level, int count) : Company
{
    protected override void OnStartNight() => Summon(troop, count, level, Keep);
}

[Favor(214, Rare, Epic), Favor(215, Rare, Epic)]
sealed class MoreOfThem(int count, int troop, int level) : Company
{
    protected override void OnStartNight() => Summon(troop, count, level, Keep);
}

/// <summary>What a boss throws, or lays on the ground, they hop out of: so they last for the night, against his guests.</summary>
[Favor(228, Unique, Legendary), Favor(229, Unique, Legendary)]
class GuestsForTonight(int count, int troop, int level) : Company
{
    protected int Count => count;
    protected override bool IsForTonight => true;

    /// <summary>Out of which they come.</summary>
    protected virtual IEnumerable<UnitBattleInterface> Doors => [Keep];

    /// <summary>Which part of his own health a guest loses by each of their blows: before a boss all are far above any soldier.</summary>
    const float felt = .2f;

    protected override void OnInit() => Hear(EventName.GamePlay.Struck, hit =>
    {
        if (hit.isBlow && hit.GetAttacker() is { } by && touched.Contains(by) && hit.defender is EnemyDataContainer guest && !BattleManager.IsBoss(guest)) Hurt(felt * guest.MaxHealth, guest);
    });

    protected override void OnStartNight()
    {
        if (!IsTonight) return;
        var keep = BuildingService.Keep;
        var isPosted = keep != null && RoadGuard.PostOf(keep) != null;
        foreach (var door in Doors) Summon(troop, count, level, door);
        // the flag of a squad is none of theirs: they go to meet whoever comes
        if (keep != null && !isPosted) RoadGuard.Free(keep);
        foreach (var guest in touched) new Listeners { { UnitEventName.PreTakeDamage, hit => HopAside(guest, hit) } }.Begin(guest.Observer);
    }

    static void HopAside(UnitBattleInterface guest, TakeDamageBaseDelivery hit)
    {
        if (hit.GetAttacker() is not { } by || !BattleManager.IsBoss(by)) return;
        hit.isIgnoreAttack = true;
        guest.Unit.Get<Animator>()?.Jolt(guest.UnitTransform.Position - by.UnitTransform.Position);
    }
}

/// <summary>What he does not build on is theirs for the night.</summary>
[Favor(244, Legendary), Needs(Need.Plots)]
sealed class Tents(int count, int troop, int level) : GuestsForTonight(count, troop, level)
{
    public static List<BuildingDataContainer> Places => Plots(static plot => !plot.Is(UnitTag.Wall) && !plot.Is(UnitTag.SmallWall) && !plot.Is(UnitTag.Farm));
    public override FavorNow? Now => FavorNow.Many("people", Places.Count * Count);
    protected override IEnumerable<UnitBattleInterface> Doors => Places;
}

/// <summary>There is a pot at each post.</summary>
[Favor(245, Legendary), Needs(Need.Troops)]
sealed class HotSoup(float attack, float health) : FavorBase
{
    protected override bool IsForTonight => true;

    protected override void OnInit()
    {
        LastingBonuses.Add(this, IsPosted, RPGStatType.Attack, new(RPGStatModType.TotalPercent, attack));
        LastingBonuses.Add(this, IsPosted, RPGStatType.Health, new(RPGStatModType.TotalPercent, health));
    }

    bool IsPosted(UnitBattleInterface unit) => IsTonight && IsTroop(unit) && HeroLure.PostOf(unit) != null;
}

[Favor(120, Rare), Needs(Need.Houses)]
sealed class DoorToDoor(int count, int troop, int level) : Company
{
    public override FavorNow? Now => FavorNow.Many("people", Houses.Count * count);
    public override int Sends(BuildingDataContainer building) => building.Level == 0 && building.Is(UnitTag.House) ? count : 0;
    protected override void OnStartNight() { foreach (var house in Standing(static building => building.Is(UnitTag.House))) Summon(troop, count, level, house); }
}

/// <summary>Larger houses send somebody else along.</summary>
[Favor(120, Epic), Needs(Need.Houses)]
sealed class TwoFromEachDoor(int count, int troop, int second, int level) : Company
{
    public override FavorNow? Now => FavorNow.Many("people", Houses.Sum(house => house.Level > 1 ? 2 * count : count));
    public override int Sends(BuildingDataContainer building) => building.Level < 2 && building.Is(UnitTag.House) ? count : 0;

    protected override void OnStartNight()
    {
        foreach (var house in Standing(static building => building.Is(UnitTag.House)))
        {
            Summon(troop, count, level, house);
            if (house.Level > 1) Summon(second, count, level, house);
        }
    }
}

/// <summary>Who falls at night comes back at once, as somebody else. That one does not.</summary>
[Favor(129, Unique), Needs(Need.Troops)]
sealed class SecondThoughts(int troop) : FavorBase
{
    public override FavorNow? Now => FavorNow.Of(IsTroop);

    protected override void OnInit() => Hear(EventName.GamePlay.TroopsDie, fallen =>
    {
        if (!BattleManager.IsNight || fallen.UnitId == troop || BattleManager.SpawnAlly(troop, 1, fallen.UnitTransform.Position) is not { } guard) return;
        touched.Add(guard);
        PoolService.Spawn("GamePlay/Effect/effect_spawn", guard.UnitTransform.Position);
    });
}

/// <summary>More room in halls and lofts.</summary>
abstract class Beds : FavorBase
{
    /// <summary>In each hall.</summary>
    protected abstract int More { get; }

    /// <summary>The same in that one, as its stats are made.</summary>
    protected virtual int MoreIn(BuildingDataContainer hall) => More;

    protected override void OnAside() { foreach (var hall in Standing(IsHall)) LastingBonuses.GiveTo(hall); }

    protected static FavorNow? Each(int more) => FavorNow.Many("people", Standing(IsHall).Count * more);
    protected override IEnumerable<UnitBattleInterface> Workers => Standing(IsHall);

    /// <summary>Of what a squad does, that of those who have a bed by it.</summary>
    protected override float PartIn(in Hit hit)
    {
        if (hit.Attacker is not { } by || !IsTroop(by) || BattleManager.HomeOf(by) is not BuildingDataContainer { SquadSize: > 0 and var squad } hall || !IsHall(hall)) return 0;
        return Math.Clamp(hit.Defender is EnemyDataContainer { IsLulled: true } ? base.PartIn(hit) + (float)More / RoadGuard.Most(hall) : (float)More / squad, 0, 1);
    }

    protected override void OnInit() => LastingBonuses.Add(this, IsHall, RPGStatType.BuildingSpawnBonus, RPGStatModType.BaseAdd, hall => IsAside ? 0 : MoreIn((BuildingDataContainer)hall));

    /// <summary>They come out, or go home, at once.</summary>
    protected static void Gather() { foreach (var hall in Standing(IsHall)) hall.Observer.Emit(UnitEventName.UpdateView); }
}

/// <summary>After each night.</summary>
[Favor(110, Unique), Needs(Need.Halls | Need.Mornings)]
sealed class BedsEachNight(int more) : Beds
{
    public override FavorNow? Now => Each(more);
    protected override int More => more * Math.Max(0, Nights);
}

[Favor(239, Legendary), Needs(Need.Halls)]
sealed class FullBarracks(int more) : Beds
{
    public override FavorNow? Now => Each(more);
    protected override int More => more;

    protected override void OnPick() => Gather();
}

/// <summary>Half of each squad goes home until the morning, and comes back with friends.</summary>
[Favor(259, Legendary), Needs(Need.Halls | Need.Mornings)]
sealed class DayOff(int more) : Beds
{
    protected override int More => IsTonight ? 0 : more;
    protected override int MoreIn(BuildingDataContainer hall) => IsTonight ? -(hall.SquadSize - (int)hall.GetStat(RPGStatType.BuildingSpawnBonus)) / 2 : more;
    protected override bool Takes => IsTonight;
    public override FavorNow? Now => Each(more);
    protected override void OnPick() => Gather();
}
