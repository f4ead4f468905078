using System.Text.Json;

namespace Lanternhold.Tools;

/// <summary>
/// How far the last morning before a boss can be solved by its own numbers: what is foretold to be lost as somebody finds it, with all soldiers posted where most get past,
/// and with all silver spent on what helps the most for its price; and the first of these with each card on the table. Where the best and the worst way to post them cost the same, it does not matter who stands where.
/// <code>dotnet run --project tools/balance -c Release -- plans FOLDER [stages] [mornings left]</code>
/// </summary>
static class Plans
{
    public static void Run(string folder, string stages, int mornings)
    {
        Console.WriteLine("| stage | silver | who comes, and by how many roads | as it is | posted | all at some road, the best and the worst way | silver spent | left over | posted with each card |\n|---|---|---|---|---|---|---|---|---|");
        foreach (var lines in Balance.Each(Balance.Stages(stages).FindAll(static stage => stage % 5 == 0), stage => Balance.Ask("plans one", folder, $"{stage}", $"{mornings}")))
            Console.WriteLine(JsonSerializer.Deserialize<Openings.Line>(lines[0])!.text);
    }

    /// <summary>The task of one process.</summary>
    public static void Tell(string folder, int stage, int mornings)
    {
        SmallPlayer.ends = () => ModeService.CurrentWave >= ModeService.GetMaxWave() - mornings;
        List<string> cards = [];
        for (var card = -1; card < 3; card++) Play(() => cards.Add(With(card, mornings)));
        Play(() => Console.WriteLine(JsonSerializer.Serialize(new Openings.Line(Solve(stage, string.Join("; ", cards))))));

        void Play(Action then) => SmallPlayer.Play(stage, Strength.Person("posts"), before: () => Owned.Borrow(Days.Place(folder, stage)), after: _ =>
        {
            Host.Run(3);
            then();
        });
    }

    static string Solve(int stage, string hand)
    {
        while (UILoader.TopModal is ScrollerPickFavor cards)
        {
            cards.cards.Object.GetBelow<PickFavorView>()?.Press();
            Host.Run(2);
        }
        MiniMapService.SetAllFree();
        var silver = EconomyInGameService.coinInGamePlay;
        var crowds = new RoadForecast().crowds;
        var (found, bought) = (Lost(), new List<string>());
        var ways = Ways([.. RoadGuard.Halls], [.. crowds.Where(static crowd => !crowd.IsForHouses).Select(static crowd => crowd.road).Distinct()]).Order().ToList();
        MiniMapService.SetAllFree();
        MiniMapService.PostWhereNeeded();
        var posted = Lost();
        while (Best() is { } building)
        {
            bought.Add($"{Texts.Get("building", $"building_name_{building.UnitId}")} {building.Level + 1}");
            BuildingService.Build(building, BuildingService.Choices(building).First(form => !BuildingService.IsLocked(building, form)));
            Host.Run(.2f);
            MiniMapService.PostWhereNeeded();
        }
        return $"| {Table.Name(stage)} | {silver:0} | {crowds.Where(static crowd => !crowd.IsForHouses).Sum(static crowd => crowd.all)} and {crowds.Where(static crowd => crowd.IsForHouses).Sum(static crowd => crowd.all)} by {crowds.Select(static crowd => crowd.road).Distinct().Count()} | {found} | {posted} | {ways[0]:0%} to {ways[^1]:0%} | {Lost()}: {string.Join(", ", bought)} | {EconomyInGameService.coinInGamePlay:0} | {hand} |";
    }

    /// <summary>What the last morning reads with that card, or with none below zero; on the day before it, as if this night had cost nothing.</summary>
    static string With(int card, int mornings)
    {
        var offer = FavorService.Offers.ElementAtOrDefault(card);
        if (offer != null) EventGamePlayManager.Emit(EventName.GamePlay.PickFavor, offer);
        for (var day = 1; day < mornings; day++) EventGamePlayManager.Emit(EventName.GamePlay.WinWave);
        Host.Run(8);
        MiniMapService.SetAllFree();
        return $"{offer?.Name ?? "none"} {(RoadForecast.AllSent is var sent ? sent.LightCost : "")}, {sent.HousesCost} with {EconomyInGameService.coinInGamePlay:0} silver";
    }

    static IEnumerable<float> Ways(List<BuildingDataContainer> halls, List<IndicatorCluster> roads)
    {
        if (roads.Count == 0 || halls is not [var hall, .. var others]) return [new RoadForecast().Light];
        return roads.SelectMany(road =>
        {
            MiniMapService.Post(hall, RoadPosts.PlaceAt(road, houses: false));
            return Ways(others, roads).ToList();
        });
    }

    static string Lost() => new RoadForecast() is var now ? $"{now.Light:0%}, {now.Houses}" : "";

    /// <summary>What saves the most light for its silver; a house counts as a tenth of it.</summary>
    static BuildingDataContainer? Best()
    {
        var now = Worth(new());
        return BuildingService.buildingDict.Values.Where(one => BuildingService.CanBuild(one) && one.MayGrow).Select(one => (Building: one, Gain: (now - Worth(new(one))) / Math.Max(1, one.Price)))
            .Where(static one => one.Gain > .0005f).OrderByDescending(static one => one.Gain).FirstOrDefault().Building;

        static float Worth(RoadForecast forecast) => forecast.Light + .1f * forecast.Houses;
    }
}
