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

    /// <summary>Whose blows meet all who stand together, and how many those are on average, also for who can aim at more.</summary>
    static readonly Trait[] around = [Trait.Flail, Trait.FireArrow];
    const float together = 1.35f;

    static Sort Of(int guest) => U.IsBoss(guest) ? Sort.Giant : Array.Find(sorts, sort => guest.Is(sort.Kind)).Sort;

    /// <summary>What bosses say themselves: each wants another plan.</summary>
    static readonly Dictionary<int, Trait[]> minded = [];

    static MadeFor() => Host.AtEnd(minded.Clear);

    public static bool Is(Trait form, int guest)
    {
        if (!minded.TryGetValue(guest, out var his)) minded[guest] = his = UnitTags.Say<Trait>(guest, nameof(Enemy.minds));
        return his.Length > 0 ? Array.IndexOf(his, form) >= 0 : forms.TryGetValue(form, out var made) && Array.IndexOf(made, Of(guest)) >= 0;
    }

    /// <summary>What a form does to those of tonight whose road passes there, beside a boss, in parts of what the building does to them now; and the one of them for whom it is made, if any.</summary>
    public static (float Times, int Guest) Tonight(BuildingDataContainer building, StraitInfo form) => Coming(building).FindAll(static guest => !U.IsBoss(guest.Id)) is var coming
        ? (Times(building, form, coming), coming.Where(guest => Is(form.strait, guest.Id)).GroupBy(static guest => guest.Id).OrderByDescending(static kind => kind.Sum(static guest => guest.Weight)).FirstOrDefault()?.Key ?? 0) : default;

    /// <summary>The same for one guest alone.</summary>
    public static float Against(BuildingDataContainer building, StraitInfo form, int guest) => Times(building, form, [(guest, 1)]);

    /// <summary>Those two of tonight who count most there and want different forms, first of all those for whom one of them is made; one alone where all want the same. A boss of the next nights takes the place of the second: then it is tonight or his evening.</summary>
    public static List<int> Asked(BuildingDataContainer building, List<Trait> open)
    {
        if (!open.Exists(forms.ContainsKey)) return [];
        List<int> tonight = [.. Coming(building).GroupBy(guest => Wanted(guest.Id)).OrderByDescending(static alike => alike.Key != 0).ThenByDescending(static alike => alike.Sum(static guest => guest.Weight))
            .Select(static alike => alike.GroupBy(static guest => guest.Id).MaxBy(static kind => kind.Sum(static guest => guest.Weight))!.Key)];
        return Dreaded.Next.Boss is not 0 and var boss && Wanted(boss) is not 0 and var his && tonight.Find(guest => Wanted(guest) != his) is not 0 and var first ? [first, boss] : [.. tonight.Take(2)];

        int Wanted(int guest) => open.Sum(form => Is(form, guest) ? 1 << (int)form : 0);
    }

    /// <summary>Everybody by how much he counts there.</summary>
    static List<(int Id, float Weight)> Coming(BuildingDataContainer building) => [.. EnemyIndicatorService.ListCluster.SelectMany(static road => road.Coming,
        (road, guest) => (guest.enemyId, Near(building, road) * SpawnPointThread.CountOf(guest) * HeavyNight.Health(guest.enemyId, guest.enemyLevel)))];

    static float Times(BuildingDataContainer building, StraitInfo form, List<(int Id, float Weight)> coming)
    {
        if (building.Strait is not { } now || !forms.ContainsKey(form.strait)) return 0;
        float Harm(StraitInfo one, int level, int guest) => Blows(building, one, level, Of(guest)) * (Is(one.strait, guest) ? Dread.Weight : 1);
        float All(StraitInfo one, int level) => coming.Count == 0 ? Blows(building, one, level, Sort.Crowd) : coming.Sum(guest => guest.Weight * Harm(one, level, guest.Id));
        return All(form, building.Level + 1) / All(now, building.Level);
    }

    /// <summary>How hard it hits in a second, all whom it meets. Giants come alone.</summary>
    static float Blows(BuildingDataContainer building, StraitInfo form, int level, Sort guest)
    {
        float Met(float many) => guest == Sort.Giant ? 1 : many;
        if (!building.Is(UnitTag.Tower)) return building.SquadOf(form, level) * TroopStatViewService.AttackPerSecond(form.spawnId) * Met(Array.IndexOf(around, form.strait) < 0 ? 1 : together);
        var pot = form.GetStat(BuildingStatTypeInCsv.SkillCoolDown) is > 0 and var pause && guest != Sort.Flier
            ? BuildingStatViewService.Of(building, form, BuildingStatTypeInCsv.Attack) * form.GetStat(BuildingStatTypeInCsv.SkillPercentDamage) / pause : 0;
        return BuildingStatViewService.AttackPerSecond(building, form) * Met(Math.Clamp(form.GetStat(BuildingStatTypeInCsv.TowerTargetCount), 1, together)) + pot * Met(together);
    }

    /// <summary>Before the last part of their way guests of all roads are apart.</summary>
    const float apart = .7f;

    /// <summary>Those whose way to the keep passes by count most.</summary>
    static float Near(BuildingDataContainer building, IndicatorCluster road) => 1 / (1 + Beside(building, road, apart).LengthSquared());

    /// <summary>From the way of a road to a building.</summary>
    /// <param name="until">The part of the way that counts.</param>
    static Vector2 Beside(BuildingDataContainer building, IndicatorCluster road, float until)
    {
        var (way, from) = (ModeService.CenterPoint - road.centerPosition, building.UnitTransform.Position - road.centerPosition);
        return from - way * Math.Clamp(Vector2.Dot(from, way) / way.LengthSquared(), 0, until);
    }

    /// <summary>How many of tonight's guests will come into its reach.</summary>
    public static int InReach(BuildingDataContainer building, StraitInfo form) =>
        EnemyIndicatorService.ListCluster.Where(road => Beside(building, road, 1).Length() < form.GetStat(BuildingStatTypeInCsv.AttackRange)).Sum(static road => road.Guests);
}
