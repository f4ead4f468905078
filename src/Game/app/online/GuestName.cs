namespace Lanternhold;

/// <summary>What somebody is called until he says it himself: names of two neighbours, put together.</summary>
static class GuestName
{
    sealed record Neighbour(string UserName);

    public static string Draw()
    {
        Content.Folder = Assets.Root;
        var names = Content.Rows<Neighbour>("daily_challenge_neighbour_config").Select(row => row.UserName.Split(' ')).Where(name => name.Length == 2).ToList();
        // one of its own, so that battles are the same with it and without
        var dice = new Rng(DeviceId.Current.Aggregate(0UL, (seed, letter) => seed * 31 + letter));
        return $"{dice.Pick(names)[0]} {dice.Pick(names)[1]}";
    }
}
