using System.Text.Json;

namespace Lanternhold.Tools;

/// <summary>
/// How hard the first stages are for people: with all that somebody owned when he came there, and with the favors that people take.
/// For each night what it takes from the castle, and the hero's part of all damage: who only looks on has none.
/// <code>dotnet run --project tools/balance -c Release -- newcomers FOLDER [stages] [players] [seeds] [day]</code>
/// On that day nobody builds anything: beside the same without it that says what a day is worth. The folder is that of <see cref="FirstHour"/>.
/// </summary>
static class Newcomers
{
    /// <summary>Favors for soldiers first, which people like best and which leave the hero the least to do; then what makes himself or the buildings stronger.</summary>
    static readonly List<int> soldiers = [214, 108, 207, 215, 208, 109, 110, 120], others = [206, 211, 210, 203, 209, 200];

    /// <summary>The cards that lie there on the last mornings, the very last one behind, and are taken, each at its highest rarity if it says none, such as 230, or 230.3; 0 for those that were dealt.</summary>
    public static string[] answers = [];

    /// <summary>What the window after the night says of those.</summary>
    public static string Told => string.Join(" and ", (Scenes.Find<GoodChoice>()?.Cards.Take(answers.Length) ?? []).Select(static deed => $"{deed.Name}: {deed.Words} +{deed.Light:0%}"));

    public static void Pick(ScrollerPickFavor window)
    {
        if (answers.ElementAtOrDefault(answers.Length - ModeService.GetMaxWave() + ModeService.CurrentWave) is { } answer and not "0")
        {
            var named = answer.Split('.');
            FavorService.Offers[0] = EnumService.Values<Rarity>().Reverse().Where(rarity => named.Length < 2 || rarity == (Rarity)int.Parse(named[1])).Select(rarity => FavorService.GetFavorStatConfig(int.Parse(named[0]), rarity)).First(static card => card != null)!;
            Input.First?.Invoke(Key.D1, false);
            return;
        }
        var cards = window.cards.Object.GetAll<PickFavorView>().ToList();
        var best = FavorService.Offers.Index().OrderByDescending(static offer => soldiers.Contains(offer.Item.FavorId)).ThenByDescending(static offer => offer.Item.rarityUnlock)
            .ThenByDescending(static offer => others.Contains(offer.Item.FavorId)).FirstOrDefault().Index;
        cards.ElementAtOrDefault(FavorService.Boss == 0 ? best : 0)?.Press();
    }

    public static void Run(string folder, string wish, string players, int seeds, int rests)
    {
        Console.WriteLine("| stage | | won | stars | the castle loses, night by night | buildings fallen | the hero's part of the damage | strikes of his skill | seconds | he fell | silver of each morning, kept, and what would still have been of use |\n|---|---|---|---|---|---|---|---|---|---|---|");
        foreach (var lines in Balance.Each(Balance.Stages(wish), stage => Balance.Ask("newcomers one", folder, $"{stage}", players, $"{seeds}", "1", "0", "1", $"{rests}")))
            foreach (var battles in lines.Select(static line => JsonSerializer.Deserialize<Played>(line)!).GroupBy(static battle => battle.Player).Select(static group => group.ToList()))
                Console.WriteLine($"| {Table.Name(battles[0].Stage)} | {battles[0].Player} | {battles.Count(static battle => battle.Won)}/{battles.Count} | {string.Join(" ", battles.Select(static battle => battle.Stars).Order())} "
                    + $"| {Nights(battles, static night => night.Lost * 100)} % | {Nights(battles, static night => night.Fallen)} | {Nights(battles, static night => night.Hero * 100)} % | {Nights(battles, static night => night.Strikes)} "
                    + $"| {Nights(battles, static night => night.Seconds)} | {battles.Average(static battle => battle.Falls):0.0} | {Mornings(battles)} |"
                    + string.Concat(battles.Where(static battle => battle.Fault != "").Select(static battle => $" seed {battle.Seed}: {battle.Fault}").Take(1)));
    }

    static string Mornings(List<Played> battles) => string.Join(", ", Enumerable.Range(0, battles.Max(static battle => battle.Nights.Count))
        .Select(day => battles.Where(battle => battle.Nights.Count > day).Select(battle => battle.Nights[day].Day).ToList())
        .Select(static days => $"{days.Average(static day => day.Silver):0} {days.Average(static day => day.Kept):0} {days.Average(static day => day.Missed.Count):0}x{days.Average(static day => day.Missed.Sum()) / Math.Max(.1, days.Average(static day => day.Missed.Count)):0}"));

    static string Nights(List<Played> battles, Func<Night, float> what) => string.Join(", ", Enumerable.Range(0, battles.Max(static battle => battle.Nights.Count))
        .Select(night => $"{battles.Where(battle => battle.Nights.Count > night).Average(battle => what(battle.Nights[night])):0}"));

    /// <summary>The task of one process.</summary>
    /// <param name="castle">Factor on the castle's health: with 12 it stands whatever comes, and each night says by how much it was too hard.</param>
    /// <param name="from">The first night in which anybody comes, from 0 on.</param>
    public static void Play(string folder, int stage, string players, int seeds, float castle, int from, int first, int rests)
    {
        Builder.rests = rests;
        var save = Days.Place(folder, stage);
        if (!Directory.Exists(save)) return;
        foreach (var player in players.Split(','))
            for (var seed = first; seed < first + seeds; seed++)
                Console.WriteLine(JsonSerializer.Serialize(SmallPlayer.Play(stage, Strength.Person(player), (ulong)seed, castle, from, before: () => Owned.Borrow(save))));
    }
}
