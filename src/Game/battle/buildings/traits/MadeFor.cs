using static Lanternhold.EnumBase;

namespace Lanternhold;

/// <summary>Whom each form of a tower, a hall or a loft is made for: what it does to them counts as much as if they dreaded it. So each night and each road wants another one, and the choice shows what each is worth.</summary>
public static class MadeFor
{
    /// <summary>What a guest asks of who meets him.</summary>
    enum Sort { Crowd, Quick, Thief, Flier, Archer, Giant }

    /// <summary>Everybody is of the first that fits, or one of the crowd.</summary>
    static readonly (UnitTag Kind, Sort Sort)[] sorts =
        [(UnitTag.Fly, Sort.Flier), (UnitTag.Quick, Sort.Quick), (UnitTag.BaseDestroyer, Sort.Thief), (UnitTag.Tanker, Sort.Giant), (UnitTag.BuildingDestroyer, Sort.Giant), (UnitTag.Volley, Sort.Archer)];

    static readonly Dictionary<Trait, Sort[]> forms = new()
    {
        [Trait.Fortress] = [Sort.Quick, Sort.Thief, Sort.Flier, Sort.Archer], [Trait.Ballista] = [Sort.Giant], [Trait.HotOil] = [Sort.Crowd], [Trait.Church] = [Sort.Archer],
        [Trait.Knight] = [Sort.Quick, Sort.Archer, Sort.Giant], [Trait.Spear] = [Sort.Crowd, Sort.Thief], [Trait.Flail] = [Sort.Crowd], [Trait.Berserker] = [Sort.Quick, Sort.Thief, Sort.Archer],
        [Trait.Longbow] = [Sort.Crowd, Sort.Flier, Sort.Archer], [Trait.Crossbow] = [Sort.Thief, Sort.Giant], [Trait.Hunter] = [Sort.Quick, Sort.Thief], [Trait.FireArrow] = [Sort.Crowd],
    };

    /// <summary>Whose blows meet all who stand together, and how many those are on average.</summary>
    static readonly Trait[] around = [Trait.Flail, Trait.FireArrow];
    const float together = 1.5f;

    static Sort Of(int guest) => U.IsBoss(guest) ? Sort.Giant : Array.Find(sorts, sort => guest.Is(sort.Kind)).Sort;

    public static bool Is(Trait form, int guest) => forms.TryGetValue(form, out var made) && Array.IndexOf(made, Of(guest)) >= 0;

    /// <summary>What a form does to those of tonight whose road passes there, in parts of what the building does to them now; and the one of them for whom it is made, if any.</summary>
    public static (float Times, int Guest) Tonight(BuildingDataContainer building, StraitInfo form)
    {
        if (building.Strait is not { } now || !forms.ContainsKey(form.strait)) return default;
        var coming = EnemyIndicatorService.ListCluster.SelectMany(static road => road.Coming,
            (road, guest) => (Id: guest.enemyId, Weight: Near(building, road) * SpawnPointThread.CountOf(guest) * HeavyNight.Health(guest.enemyId, guest.enemyLevel))).ToList();
        float Harm(StraitInfo one, int level, int guest) => Blows(building, one, level, Of(guest)) * (Is(one.strait, guest) ? Dread.Weight : 1);
        float All(StraitInfo one, int level) => coming.Count == 0 ? Blows(building, one, level, Sort.Crowd) : coming.Sum(guest => guest.Weight * Harm(one, level, guest.Id));
        return (All(form, building.Level + 1) / All(now, building.Level),
            coming.Where(guest => Is(form.strait, guest.Id)).GroupBy(static guest => guest.Id).OrderByDescending(static kind => kind.Sum(static guest => guest.Weight)).FirstOrDefault()?.Key ?? 0);
    }

    /// <summary>How hard it hits in a second, all whom it meets. Giants come alone.</summary>
    static float Blows(BuildingDataContainer building, StraitInfo form, int level, Sort guest)
    {
        float Met(float many) => guest == Sort.Giant ? 1 : many;
        if (!building.Is(UnitTag.Tower)) return building.SquadOf(form, level) * TroopStatViewService.AttackPerSecond(form.spawnId) * Met(Array.IndexOf(around, form.strait) < 0 ? 1 : together);
        var pot = form.GetStat(BuildingStatTypeInCsv.SkillCoolDown) is > 0 and var pause && guest != Sort.Flier
            ? BuildingStatViewService.Of(building, form, BuildingStatTypeInCsv.Attack) * form.GetStat(BuildingStatTypeInCsv.SkillPercentDamage) / pause : 0;
        return BuildingStatViewService.AttackPerSecond(building, form) * Met(Math.Max(1, form.GetStat(BuildingStatTypeInCsv.TowerTargetCount))) + pot * Met(together);
    }

    /// <summary>Before the last part of their way guests of all roads are apart.</summary>
    const float apart = .7f;

    /// <summary>Those whose way to the keep passes by count most.</summary>
    static float Near(BuildingDataContainer building, IndicatorCluster road)
    {
        var (way, from) = (ModeService.CenterPoint - road.centerPosition, building.UnitTransform.Position - road.centerPosition);
        var beside = from - way * Math.Clamp(Vector2.Dot(from, way) / way.LengthSquared(), 0, apart);
        return 1 / (1 + beside.LengthSquared());
    }
}
