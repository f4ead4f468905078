namespace Lanternhold;

/// <summary>How often each boss was put to bed. He remembers it, too: every other time his first two acts have changed places.</summary>
[Kept(DataPlayerType.PlayerBosses)]
public sealed class PlayerBosses : PlayerRecord
{
    [Key("0")] public Dictionary<int, int> beaten = [];

    /// <summary>A guest who copies one has found the hero before.</summary>
    [Key("1")] public bool isWarned;

    /// <summary>What the player knows of what they dread: a number for each answer.</summary>
    [Key("2")] public List<int> told = [];

    /// <summary>The orders that he has followed at the first try, as he has read them.</summary>
    [Key("3")] public HashSet<string> heeded = [];

    public static bool HasHeeded(string order) => Player.Get<PlayerBosses>().heeded.Contains(order);

    /// <param name="isAnswer">Else he has missed one of them, and reads them again.</param>
    public static void Heed(IEnumerable<string> orders, bool isAnswer)
    {
        if (orders.All(order => HasHeeded(order) == isAnswer)) return;
        var heeded = Player.Change<PlayerBosses>().heeded;
        if (isAnswer) heeded.UnionWith(orders); else heeded.ExceptWith(orders);
    }

    /// <summary>True the first time ever.</summary>
    public static bool WarnOnce()
    {
        if (Player.Get<PlayerBosses>().isWarned) return false;
        return Player.Change<PlayerBosses>().isWarned = true;
    }

    public static bool IsTurned(int boss) => Times(boss) % 2 == 1;
    public static bool IsKnown(int boss) => Times(boss) > 0;

    static int Times(int boss) => Player.Get<PlayerBosses>().beaten.GetValueOrDefault(boss);

    public void Add(int boss) => beaten[boss] = beaten.GetValueOrDefault(boss) + 1;
}
