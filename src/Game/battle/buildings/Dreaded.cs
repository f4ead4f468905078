namespace Lanternhold;

/// <summary>Whom of tonight's guests a building frightens: <see cref="Dread"/>. Its sign and its sheet show it, so that each morning asks for something else.</summary>
public static class Dreaded
{
    /// <summary>By day the boss of tonight, or one who comes soon, for whom there is silver to save, or else the most frequent of tonight's guests; 0 for nobody.</summary>
    public static int By(BuildingDataContainer building) => Most(building).Guest;

    /// <summary>How many they are, and a little more the nearer it stands to their road.</summary>
    public static float Weight(BuildingDataContainer building) => Most(building) is { Guest: not 0 } most ? (U.IsBoss(most.Guest) ? crowd : most.Many) + 1 / (1 + most.Far) : 0;

    /// <summary>Which of the kinds that a guest dreads it is. A boss dreads the highest of each, so only who grows beyond that; and on his own morning one that comes up to it, until there is one.</summary>
    public static UnitTag? Of(BuildingDataContainer building, int guest)
    {
        if (U.IsBoss(guest) && BossActs.IsAsleep(building)) return null;
        foreach (var kind in UnitTags.DreadsOf(guest))
            if (building.Is(kind) && (!U.IsBoss(guest) || building.Level >= (BossActs.Best(kind)?.Level ?? 0) || NewToday.IsWanted(guest, kind) && NewToday.Reaches(building, kind))) return kind;
        return null;
    }

    /// <summary>The kind that spares the keep beside tonight's boss.</summary>
    public static UnitTag? Sparing
    {
        get
        {
            foreach (var guest in ModeService.GetSpawnDataByWave()?.enemies ?? []) if (U.IsBoss(guest.enemyId) && UnitTags.DreadsOf(guest.enemyId) is [_, var kind]) return kind;
            return null;
        }
    }

    /// <summary>The last night of this stage was lost, and not won since: whoever tries it again is shown more.</summary>
    public static bool HasLost => Player.Get<PlayerWorldMap>().lostEndings.Contains(ModeService.CurrentStage);

    /// <summary>So many others matter no more than a boss.</summary>
    const float crowd = 1000;

    /// <summary>So many mornings before his own one his face is of use, and hides those of the others.</summary>
    const int shown = 2;

    /// <summary>The boss who comes next, and in how many nights after this one; 0 for nobody.</summary>
    public static (int Boss, int Nights) Next
    {
        get
        {
            if (ModeService.GetCurrentWorldMapConfig() is { } map)
                for (var nights = 1; nights <= ModeService.ModeGamePlay.Rules.TellsBoss; nights++)
                    foreach (var guest in map.GetSpawnData(ModeService.CurrentWave + nights)?.enemies ?? []) if (U.IsBoss(guest.enemyId)) return (guest.enemyId, nights);
            return default;
        }
    }

    static (int Guest, int Many, float Far) Most(BuildingDataContainer building) => Tonight(building) is var tonight && !BattleManager.IsNight && !U.IsBoss(tonight.Guest) && Next is { Boss: not 0 and var boss, Nights: <= shown } && Shows(boss, building)
        ? (boss, 1, float.PositiveInfinity) : tonight;

    /// <summary>That a boss dreads it is the player's to find out; and what falls before he comes promises nothing.</summary>
    static bool Shows(int guest, BuildingDataContainer building) => Of(building, guest) is { } kind && (!U.IsBoss(guest) || Riddles.IsKnown(guest, kind) && BuildingService.Falls?.Invoke(building) != true);

    static (int Guest, int Many, float Far) Tonight(BuildingDataContainer building) => BattleManager.IsNight || !ModeService.CheckCondition(ModeCondition.ShowEnemyIndicator) ? default
        : EnemyIndicatorService.ListCluster.SelectMany(static road => road.Coming, static (road, guest) => (Road: road, Guest: guest))
            .Where(one => Shows(one.Guest.enemyId, building) && (U.IsBoss(one.Guest.enemyId) || Meets(building, one.Road) && IsFelt(building, one.Guest.enemyId))).GroupBy(static one => one.Guest.enemyId)
            .Select(kind => (kind.Key, kind.Sum(static one => one.Guest.SpawnNumber), kind.Min(one => Vector2.Distance(one.Road.centerPosition, building.UnitTransform.Position))))
            .OrderByDescending(static kind => U.IsBoss(kind.Key)).ThenByDescending(static kind => kind.Item2).FirstOrDefault();

    /// <summary>Where the day has foretold a night it promises nothing else: of those who walk past everybody its next level, or that form of it, would stop more.</summary>
    public static bool IsFelt(BuildingDataContainer building, int guest, EnumBase.Trait? form = null) => !BattleManager.IsForetold || BuildingService.Stops == null
        || (guest.Is(UnitTag.BaseDestroyer) || guest.Is(UnitTag.BuildingDestroyer) || guest.Is(UnitTag.Fly)) && BuildingService.Stops(building, form).More > 0;

    /// <summary>Who comes from farther round the keep than a sixth of the way passes by: the cosine of that.</summary>
    const float beside = .5f;

    /// <summary>Whatever it is, unless it is a gate by which nobody comes tonight. Where no road is announced, all of them may be.</summary>
    public static bool IsOnTheirWay(BuildingDataContainer building) => EnemyIndicatorService.GetListActiveCluster() is var roads && (roads.Count == 0 || roads.Exists(road => Meets(building, road) || road.Coming.Any(guest => U.IsBoss(guest.enemyId) && Of(building, guest.enemyId) != null)));

    /// <summary>A gate frightens only those who come from its side of the keep.</summary>
    static bool Meets(BuildingDataContainer building, IndicatorCluster road) =>
        !building.Is(UnitTag.Gate) || Vector2.Dot(Vector2.Normalize(building.UnitTransform.Position - ModeService.CenterPoint), Vector2.Normalize(road.centerPosition - ModeService.CenterPoint)) > beside;

    /// <summary>What somebody dreads, and what that is worth, in a short sentence, or the riddles of a boss; none for who fears nothing.</summary>
    public static string? Words(int guest) => UnitTags.DreadsOf(guest) switch
    {
        [] => null,
        [var kind] => Texts.Get("unit", $"dreads_{kind}"),
        var kinds => string.Join(' ', kinds.Select(kind => Riddles.Words(guest, kind))),
    };

    /// <summary>What the highest of a kind does on a boss's night, and what is new that day.</summary>
    static string Worth(int boss, UnitTag kind) => Texts.Get("unit", $"{(IsFirst(boss, kind) ? "weakens" : "spares")}_{(NewToday.IsWanted(boss, kind) ? "new" : "highest")}", Less(boss));

    /// <summary>What a boss asks for is counted in things of his own.</summary>
    static string Less(int boss) => Texts.Get("battle", $"{BossActs.TallyOf(boss)}_off") is var words ? char.ToUpper(words[0]) + words[1..] : "";

    /// <summary>The same of the next level of one of them.</summary>
    static string Worth(int boss, UnitTag kind, BuildingDataContainer building) => Texts.Get("unit", (IsFirst(boss, kind), NewToday.IsWanted(boss, kind)) switch
    {
        (true, true) => building.Level < (BossActs.Best(kind)?.Level ?? 0) ? "weakens_low" : "weakens",
        (true, false) => "weakens_again",
        (false, true) => "spares_new",
        _ => "spares",
    }, Less(boss));

    static bool IsFirst(int boss, UnitTag kind) => kind == UnitTags.DreadsOf(boss)[0];

    /// <summary>The same beside his face, which says who he is: on the sheet of the building itself there is no room for more.</summary>
    public static string Here(BuildingDataContainer building, int guest) => !U.IsBoss(guest) || Of(building, guest) is not { } kind ? Words(guest)!
        : $"{(Next is var (boss, nights) && boss == guest ? Soon(nights) : "")} {Worth(guest, kind, building)}".Trim();

    static string Soon(int nights) => Texts.Get("unit", nights == 1 ? "comes_tomorrow" : "comes_later", nights);

    /// <summary>Who comes on one of the next days, and what he has to fear: which building that means, the player finds out himself until his own morning.</summary>
    public static (string Words, int Boss)? Foretold => Next is ( > 0 and var boss, var nights) ? ($"{Soon(nights)} {BossActs.NameOf(boss)}. {Words(boss)}", boss) : null;

    /// <summary>Beside the face that looks out where it was pressed: who that is, and what he hates there. Right beside it one presses the price, or the ground.</summary>
    public static void Tell(Vector2 at)
    {
        const float seconds = 4;
        var pixel = Camera.ToWindow(at);
        foreach (var sign in PressedThings.Signs)
            if (sign.guest.OnWindow is { Width: > 0 } face && Vector2.Distance(face.Centre, pixel) < face.Width / 2 && By(sign.data!) is > 0 and var guest)
                TooltipView.Show(face, Texts.Get("unit", $"unit_{guest}"), Here(sign.data!, guest), seconds);
    }

    /// <summary>What is special about somebody, and what helps against him: what he dreads, or the answer to a boss's trick.</summary>
    public static string About(int guest) => $"{Manner(guest)} {Words(guest)}".Trim();

    /// <summary>The same without what he dreads.</summary>
    public static string Manner(int guest) => $"{Texts.Get("unit", $"unit_{guest}_des")} {(U.IsBoss(guest) && !U.IsGuildBoss(guest) ? BossTrick.Answer(guest) : "")}".Trim();

    /// <summary>
    /// The same for the window of a boss: each kind of building that stands, or that the silver is enough for, with its price, or the riddle as long as he neither knows the answer nor owns one. Where that has to wait for the keep, it shows that, and the price of both; and a tick where nothing more can be had.
    /// </summary>
    public static IEnumerable<BossFact> Facts(int boss)
    {
        foreach (var kind in UnitTags.DreadsOf(boss))
        {
            var (best, offer) = (BossActs.Best(kind) as BuildingDataContainer, Offers(boss, kind).MinBy(static one => one.Price));
            if (best == null && (offer == null || !BuildingService.CanBuild(offer))) continue;
            // who owns one already sees which it is
            if (!Riddles.IsKnown(boss, kind) && best == null)
            {
                yield return new("", Riddles.Words(boss, kind), Worth(boss, kind), Answer: () => Riddles.Tell(boss, kind));
                continue;
            }
            var building = offer ?? best!;
            // what both together cost too much for is as good as it can be today
            var keep = BuildingService.WaitsForKeep(building) && BuildingService.KeepToRaise is { } first && first.Price + building.Price <= WishList.Left ? first : null;
            var price = offer?.Price ?? (keep != null ? keep.Price + building.Price : 0);
            yield return new(Picture(building), Texts.Get("building", $"building_name_{building.UnitId}"), $"{Riddles.Words(boss, kind)}\n{Worth(boss, kind)}", price, keep != null ? Picture(keep) : price == 0 ? "check" : "");
        }

        static string Picture(BuildingDataContainer building) => $"{BuildingService.GetIconBuildingPath()}{building.UnitId}_0";
    }

    /// <summary>What of it can grow now, so that he minds it more.</summary>
    static IEnumerable<BuildingDataContainer> Offers(int boss, UnitTag kind) => BuildingService.buildingDict.Values.Where(one => BuildingService.IsOpen(one) && Of(one, boss) == kind);

    /// <summary>The least silver for which what he dreads would do more; none where nothing of it can grow now.</summary>
    static float? Price(int boss, UnitTag kind) => Offers(boss, kind).Min(static one => (float?)one.Price);

    /// <summary>The silver is enough for either of his two answers, but not for both.</summary>
    public static bool IsEitherOr(int boss) => UnitTags.DreadsOf(boss) is [var first, var second] && Price(boss, first) is { } one && Price(boss, second) is { } other
        && Math.Max(one, other) <= WishList.Left && one + other > WishList.Left;
}
