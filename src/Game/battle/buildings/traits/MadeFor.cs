namespace Lanternhold;

/// <summary>Whom each form of a tower, a hall or a loft is made for: what it does to them counts as much as if they dreaded it. So each night and each road wants another one, and of those that a player has from the start two are always good, for different guests.</summary>
public static class MadeFor
{
    /// <summary>What a guest asks of who meets him.</summary>
    enum Sort { Crowd, Quick, Thief, Flier, Archer, Giant }

    /// <summary>Everybody is of the first that fits, or one of the crowd.</summary>
    static readonly (UnitTag Kind, Sort Sort)[] sorts =
        [(UnitTag.Fly, Sort.Flier), (UnitTag.Quick, Sort.Quick), (UnitTag.BaseDestroyer, Sort.Thief), (UnitTag.Tanker, Sort.Giant), (UnitTag.BuildingDestroyer, Sort.Giant), (UnitTag.Volley, Sort.Archer)];

    static readonly Dictionary<Trait, Sort[]> forms = new()
    {
        [Trait.Fortress] = [Sort.Quick, Sort.Thief, Sort.Flier, Sort.Archer], [Trait.Ballista] = [Sort.Giant], [Trait.HotOil] = [Sort.Crowd, Sort.Giant], [Trait.Church] = [Sort.Archer],
        [Trait.Knight] = [Sort.Thief, Sort.Archer, Sort.Giant], [Trait.Spear] = [Sort.Crowd, Sort.Quick], [Trait.Flail] = [Sort.Crowd], [Trait.Berserker] = [Sort.Quick, Sort.Thief, Sort.Archer],
        [Trait.Longbow] = [Sort.Crowd, Sort.Flier], [Trait.Crossbow] = [Sort.Thief, Sort.Archer, Sort.Giant], [Trait.Hunter] = [Sort.Quick, Sort.Thief], [Trait.FireArrow] = [Sort.Crowd],
    };

    /// <summary>Those of one kind of building; first the one that everybody takes against thieves.</summary>
    static readonly Trait[][] houses = [[Trait.Fortress, Trait.Ballista, Trait.HotOil, Trait.Church], [Trait.Knight, Trait.Spear, Trait.Flail, Trait.Berserker], [Trait.Crossbow, Trait.Longbow, Trait.Hunter, Trait.FireArrow]];

    /// <summary>Whose blows meet all who stand together, and how many those are on average, also for who can aim at more.</summary>
    static readonly Trait[] around = [Trait.Flail, Trait.FireArrow];
    const float together = 1.35f;

    static Sort Of(int guest) => U.IsBoss(guest) ? Sort.Giant : Array.Find(sorts, sort => guest.Is(sort.Kind)).Sort;

    /// <summary>What bosses say themselves: each wants another plan.</summary>
    static readonly Dictionary<int, Trait[]> minded = [];

    /// <summary>The boss of the map on which that stage lies, if thieves come there.</summary>
    static (int Stage, int Boss) host;

    static int HostOf(int stage) => WorldMapService.levelGamePlayCollection is var all && all.Find(stage)?.Enemies.Any(static guest => Of(guest) == Sort.Thief) == true ? all.Find(WorldMapService.LastOfMap(stage))?.Teacher ?? 0 : 0;

    static MadeFor() => Host.AtEnd(static () =>
    {
        minded.Clear();
        host = default;
    });

    public static bool Is(Trait form, int guest) =>
        MindedBy(guest) is { Length: > 0 } his ? Array.IndexOf(his, form) >= 0 : forms.TryGetValue(form, out var made) && Array.IndexOf(made, Here(form, Of(guest))) >= 0;

    static Trait[] MindedBy(int guest)
    {
        if (!minded.TryGetValue(guest, out var his)) minded[guest] = his = UnitTags.Say<Trait>(guest, nameof(Enemy.minds));
        return his;
    }

    /// <summary>What the boss of a map minds his thieves have met often enough: there they mind what is for a crowd elsewhere, and the crowd minds the rest. So on each map another form is right.</summary>
    static Sort Here(Trait form, Sort sort)
    {
        if (sort is not (Sort.Crowd or Sort.Thief) || ModeService.ModeType != ModeType.Campaign) return sort;
        if (host.Stage != ModeService.CurrentStage) host = (ModeService.CurrentStage, HostOf(ModeService.CurrentStage));
        foreach (var house in houses)
            if (Array.IndexOf(house, form) >= 0 && Array.IndexOf(MindedBy(host.Boss), house[0]) >= 0) return sort == Sort.Crowd ? Sort.Thief : Sort.Crowd;
        return sort;
    }

    /// <summary>What a form does to those of tonight whose road passes there, beside a boss, in parts of what the building does to them now.</summary>
    public static float Tonight(BuildingDataContainer building, StraitInfo form) => Times(building, form, Coming(building).FindAll(static guest => !U.IsBoss(guest.Id)));

    /// <summary>The same for one guest alone.</summary>
    public static float Against(BuildingDataContainer building, StraitInfo form, int guest) => Times(building, form, [(guest, 1)]);

    /// <summary>Whom a form is good against there: of those for whom it is made the one of tonight whom it hurts most, and a boss who comes tonight or soon, if his riddle is solved.</summary>
    public static List<int> GoodAgainst(BuildingDataContainer building, StraitInfo form)
    {
        List<int> coming = [.. Coming(building).Where(guest => Is(form.strait, guest.Id)).GroupBy(static guest => guest.Id).Where(kind => Dreaded.IsFelt(building, kind.Key, form.strait))
            .OrderByDescending(kind => kind.Sum(static guest => guest.Weight) * Against(building, form, kind.Key)).Select(static kind => kind.Key)];
        if (Dreaded.Next.Boss is not 0 and var boss && Is(form.strait, boss)) coming.Add(boss);
        return [.. coming.Where(static guest => !U.IsBoss(guest)).Take(1), .. coming.Where(boss => U.IsBoss(boss) && Riddles.IsKnown(boss, building.Is)).Take(1)];
    }

    /// <summary>Everybody by how much he counts there.</summary>
    static List<(int Id, float Weight)> Coming(BuildingDataContainer building) => [.. EnemyIndicatorService.ListCluster.SelectMany(static road => road.Coming,
        (road, guest) => (guest.enemyId, Near(building, road) * SpawnPointThread.CountOf(guest) * BattleManager.GetStatUnit(guest.enemyId, guest.enemyLevel).health))];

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
    public static int InReach(BuildingDataContainer building, StraitInfo form) => Passing(building, form).Sum(static road => road.Guests);

    static IEnumerable<IndicatorCluster> Passing(BuildingDataContainer building, StraitInfo form) =>
        EnemyIndicatorService.ListCluster.Where(road => Beside(building, road, 1).Length() < form.GetStat(BuildingStatTypeInCsv.AttackRange));
}
