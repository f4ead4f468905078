namespace Lanternhold;

/// <summary>
/// After the last night of a battle, what the player's choices were worth: how much of the keep's light his posted soldiers have saved, the one that would have held the next star, and which of his others have counted most,
/// the card of that night among them, or what he would have found if he had solved the riddles of its boss.
/// </summary>
public sealed class BestChoices : Column
{
    /// <summary>So many lines there are at most, and so many without buildings are enough.</summary>
    const int lines = 3, most = 2;

    /// <summary>Where no star hung on it a choice is missed that would have saved so much of the light.</summary>
    const float worth = .05f;

    /// <summary>What gives way to it.</summary>
    [Field(Required = true)] public Element instead = null!;

    public override void OnCreate()
    {
        base.OnCreate();
        var roads = Scenes.Find<RoadGuard>()?.Tolls ?? [];
        var stopped = Stopped(roads);
        List<Deed> unspent = Unspent() is { } left ? [left] : [];
        // nothing that went well hides what a missing star hung on
        List<Deed> lacked = Lacked(roads, unspent) is { } lack ? [lack] : [];
        List<Deed> best = [.. lacked, .. new[] { stopped, WonBack(), Ridden(roads) }.OfType<Deed>().OrderByDescending(static one => one.IsForStar).Take(most - lacked.Count - unspent.Count), .. unspent];
        var (choices, others) = (Scenes.Find<GoodChoice>(), Math.Min(most, lines - best.Count));
        var answers = Riddles.TellRest().Select(static one => new Deed(Picture(one.Building, 0), Texts.Get("building", $"building_name_{one.Building.UnitId}"), 0, Did: one.Riddle, IsAnswer: true));
        // the card always has its line
        best.AddRange(answers.Take(choices?.Card == null ? others : others - 1));
        best.AddRange(choices?.Best(Math.Max(choices.Card == null ? 0 : 1, most - best.Count), stopped == null ? null : LastNight.Posted) ?? []);
        // and so has the plan of the day before
        best.AddRange(choices?.Cards.Skip(1).Take(1) ?? []);
        Show(Shared(best, IsWon ? KeepLight.Left : 1));
    }

    /// <summary>Each tells what would be gone without it, and some of that another one has saved as well: together they have saved no more than there is.</summary>
    public static List<Deed> Shared(List<Deed> all, float most)
    {
        var saved = all.Sum(static deed => deed.IsAnswer ? 0 : deed.Light);
        return saved <= most ? all : all.ConvertAll(deed => deed.IsAnswer ? deed : deed with { Light = MathF.Floor(100 * deed.Light * most / saved) / 100 });
    }

    public void Show(List<Deed> best)
    {
        this.Fill<BestChoice, Deed>("Prefabs/best_choice", best, static (view, deed) => view.SetData(deed));
        Object.SetActive(best.Count > 0);
        if (best.Count > 0) instead.Object.SetActive(false);
    }

    static bool IsWon => KeepLight.Left > 0;

    static string Picture(BuildingDataContainer building, int level) => $"{BuildingService.GetIconBuildingPath()}{building.UnitId}_{level}";

    /// <summary>As many have taken there.</summary>
    static float Taken(RoadToll road, int many) => road.Past > 0 ? many * road.Light / road.Past : 0;

    static Deed? Stopped(List<RoadToll> roads)
    {
        if (LastNight.Posted.MaxBy(RoadGuard.Most) is not { } by || roads.FindAll(static road => road.Stopped > 0).MaxBy(road => (Saved(road), road.Stopped)) is not { } road) return null;
        var saved = Saved(road);
        return new(Picture(by, by.Level - 1), char.ToUpper(road.From[0]) + road.From[1..], 0, Did: Texts.Get("common", "best_stopped", road.Stopped, road.All),
            Light: saved, IsForStar: IsWon && VictoryStars.After(0, -saved) < VictoryStars.Now);

        // as the day of a boss has reckoned it
        float Saved(RoadToll road) => LastNight.Came.Any(U.IsBoss) ? RoadForecast.Worth(road.Thirsty, roads.Sum(static road => RoadGuard.IsForHouses(road.Guest) ? 0 : road.Past)) : Taken(road, road.Thirsty);
    }

    /// <summary>From a boss, who had it from those who came before him.</summary>
    static Deed? WonBack()
    {
        var light = LastNight.Bill.WonBack;
        return IsWon && light >= little && LastNight.Came.FirstOrDefault(U.IsBoss) is > 0 and var boss
            ? new($"Graphics/IconEnemy/unit_{boss}", Texts.Get("unit", $"unit_{boss}"), 0, Did: Texts.Get("common", "best_won_back"), Light: light, IsForStar: VictoryStars.After(0, -light) < VictoryStars.Now) : null;
    }
    const float little = .02f;

    /// <summary>What the day has shown, and nobody has taken: that the hero has held himself, with whoever was with him.</summary>
    static Deed? Ridden(List<RoadToll> roads)
    {
        var saved = LastNight.Foreseen - roads.Sum(static road => road.Light);
        return IsWon && saved >= worth ? new("horseshoe", Texts.Get("common", "best_ridden"), 0, Did: Texts.Get("common", "best_ridden_did"), Light: saved, IsForStar: VictoryStars.After(0, -saved) < VictoryStars.Now) : null;
    }

    /// <summary>What would have held the missing star: to answer a boss who has cost most; or else, if the silver that was left would not, soldiers, or to be where most was lost.</summary>
    static Deed? Lacked(List<RoadToll> roads, List<Deed> unspent)
    {
        var (missed, lost) = (Missed(roads), Lost());
        if (lost is { IsForStar: true, Light: > 0 } && U.IsBoss(LastNight.Bill.Worst.By.Face)) return lost;
        return missed is { IsForStar: true } || unspent is [{ IsForStar: true }] ? missed : lost ?? missed;
    }

    /// <summary>That is nobody's loss who has all stars.</summary>
    static Deed? Unspent() => !HasAll && LastNight.Unbought is (var best, >= much and var silver, var light)
        ? new("silver", Texts.Get("common", "best_left", silver), 0, Did: Texts.Get("common", "best_buys", Texts.Get("building", $"building_name_{best.UnitId}")), IsAnswer: true, Light: light, IsForStar: IsWon && VictoryStars.After(0, light) > VictoryStars.Now) : null;
    const int much = 5;

    static bool HasAll => IsWon && VictoryStars.After(-VictoryStars.TownNow.Fallen, 1) == VictoryStars.Now;

    /// <summary>The ruins of one side, or who has taken most of the light.</summary>
    static Deed? Lost()
    {
        if (!IsWon || HasAll) return null;
        if (VictoryStars.LacksHouses && VictoryStars.Town.Where(static house => house.buildingData.isDie).GroupBy(static house => LastNight.Felled([house])).MaxBy(static side => side.Count()) is { } ruins)
            return new(Picture(ruins.First(), ruins.First().Level - 1), Texts.Get("building", $"building_name_{ruins.First().UnitId}"), 0, Did: Texts.Get("common", "best_stop", ruins.Key), IsAnswer: true, IsForStar: VictoryStars.After(-VictoryStars.TownNow.Fallen) > VictoryStars.Now);
        var (part, light) = LastNight.Bill.Worst;
        if (light <= 0) return null;
        var (by, isForStar) = (part.Face, VictoryStars.After(0, light) > VictoryStars.Now);
        return by == 0 ? new("hat-wick", Texts.Get("common", "best_ridden"), 0, Did: Texts.Get("common", "best_fall"), IsAnswer: true, Light: light, IsForStar: isForStar)
            : new($"Graphics/IconEnemy/unit_{by}", Texts.Get("unit", $"unit_{by}"), 0, Did: U.IsBoss(by) ? BossTrick.Answer(by) : Texts.Get("common", "best_stop", Texts.Get("battle", part.From)), IsAnswer: true, Light: light, IsForStar: isForStar);
    }

    /// <summary>What could have been paid and would have held the next star; if nothing would, what would have saved some light.</summary>
    static Deed? Missed(List<RoadToll> roads)
    {
        if (IsWon && VictoryStars.After(0, 1) == VictoryStars.Now && !VictoryStars.LacksHouses) return null;
        return roads.Select(road => Missed(road, many => IsWon && VictoryStars.After(many == road.Past ? -Ruins(road) : 0, Taken(road, many)) > VictoryStars.Now, isForStar: true)).FirstOrDefault(static deed => deed != null)
            ?? roads.Select(road => Missed(road, many => Taken(road, many) >= worth, isForStar: false)).FirstOrDefault(static deed => deed != null);

        // so many more had to be stopped
        Deed? Missed(RoadToll road, Func<int, bool> isEnough, bool isForStar)
        {
            if (Enumerable.Range(1, road.Past).FirstOrDefault(isEnough) is not (> 0 and var many) || LastNight.Missed(road.Guest, many) is not var (hall, price, more)) return null;
            var stopped = Math.Min(more, road.Past);
            return new(Picture(hall, price > 0 ? hall.Level : hall.Level - 1), price > 0 ? Texts.Get("building", $"building_name_{hall.UnitId}") : Texts.Get("common", "best_idle"), 0,
                Did: Texts.Get("common", "best_missed", stopped), IsAnswer: true, Light: Taken(road, stopped), Price: price, IsForStar: isForStar);
        }
    }

    /// <summary>Houses that fell to who came for them by that road.</summary>
    static int Ruins(RoadToll road) => RoadGuard.IsForHouses(road.Guest) ? VictoryStars.Town.Count(house => house.buildingData.isDie && LastNight.Felled([house]) == road.From) : 0;
}

/// <summary>One of them. The template is "Prefabs/best_choice".</summary>
public sealed class BestChoice : Group
{
    [Field(Required = true)] public Image icon = null!, lamp = null!, coin = null!, star = null!;
    [Field(Required = true)] public Text words = null!, worth = null!;
    [Field(Required = true)] public Row tail = null!;

    /// <summary>The room of words, with nothing beside them, and what is left free before a number.</summary>
    const float room = 716, gap = 6;

    public void SetData(Deed deed)
    {
        (icon.picture, words.text) = (deed.Picture, $"{deed.Name}: {deed.Words}");
        lamp.picture = deed.IsAnswer ? "question" : "lamp";
        lamp.Object.SetActive(deed.HasHelped || deed.IsAnswer);
        worth.text = deed.Price > 0 ? $"{deed.Price}" : deed.Light >= .005f ? $"+{U.FormatPercent(MathF.Round(deed.Light, 2))}" : "";
        // what the number counts: silver that it would have cost, or light
        coin.picture = deed.Price > 0 ? "silver" : "lamp";
        coin.Object.SetActive(worth.text != "");
        star.Object.SetActive(deed.IsForStar);
        star.colours = deed.IsAnswer ? "trim=grey" : "";
        tail.Object.SetActive(worth.text != "" || deed.IsForStar);
        words.width = tail.Object.ActiveSelf ? room - tail.width - gap : room;
    }
}
