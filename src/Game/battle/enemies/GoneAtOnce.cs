namespace Lanternhold;

/// <summary>Many who nod off at once and were not struck would only seem to vanish, or to walk through a shut gate: the first time in a battle one reads above them why, also beside a boss.</summary>
static class GoneAtOnce
{
    /// <summary>What was said in this battle.</summary>
    static readonly HashSet<string> said = [];

    internal sealed class Service() : BattleService(said.Clear);

    public static bool HasSaid(string why) => said.Contains(why);

    /// <summary>The same for what is read elsewhere.</summary>
    public static bool IsFirst(string why) => said.Add(why);

    public static void Say(string why, Vector2 feet, Tint? tint = null, params object[] about)
    {
        if (IsFirst(why)) PoolService.Spawn<DmgTextController>("GamePlay/Misc/heap_words", feet + new Vector2(0, BossTrick.head))?.InitData(Texts.Get("battle", why, about), tint ?? BossTrick.saved);
    }
}
