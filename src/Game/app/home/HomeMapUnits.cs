namespace Lanternhold;

public static partial class EventName
{
    public static partial class HomeMap
    {
        /// <summary>Something came, went or changed in the country around the keep.</summary>
        public static readonly Event UpdateUnits = new("HomeMap.UpdateUnits");
    }
}

/// <summary>The numbered places of the country around the keep: 7001 is the first fishing hole.</summary>
public sealed class SpawnPointContainer(IReadOnlyDictionary<int, Vector2> points)
{
    /// <summary>The place of that number, or the gate of the keep.</summary>
    public Vector2 GetSpawnPoint(int id) => points.GetValueOrDefault(id);
}

/// <summary>Something that stands in the country. Who rides up to it, or presses it, meets it.</summary>
/// <param name="Look">A template, a rig, or a drawing.</param>
/// <param name="Interact">What happens then: mostly a window opens. Without it, it only stands there.</param>
public sealed record HomeMapUnit(string Look, Vector2 At, Action? Interact = null)
{
    public float Size { get; init; } = 1;

    /// <summary>Of a drawing.</summary>
    public string Colours { get; init; } = "";

    /// <summary>What its figure does.</summary>
    public string Clip { get; init; } = "";

    /// <summary>How far its lamp shines by night.</summary>
    public float Light { get; init; }

    /// <summary>What is written on it. It is read near the hero, and from afar on who calls, and on what is met from afar.</summary>
    public string Title { get; init; } = "";

    /// <summary>What has to be done before it opens.</summary>
    public string Needs { get; init; } = "";

    /// <summary>How near one comes to meet it.</summary>
    public float Reach { get; init; } = 1.3f;

    /// <summary>A press on it is enough: nobody has to ride there.</summary>
    public bool IsMetFromAfar { get; init; }

    /// <summary>It needs no stop: whoever only rides past meets it, too.</summary>
    public bool IsMetInPassing { get; init; }

    /// <summary>It belongs to the land, or to what the player does just now: it is there whoever else waits.</summary>
    public bool IsForGood { get; init; }

    /// <summary>When he has nothing more to do there he lies down and sleeps for a while.</summary>
    public bool Sleeps { get; init; }

    /// <summary>Seconds until he goes: he stands there before others who call, and on the last day his title says how long.</summary>
    public Func<long>? Leaves { get; init; }

    /// <summary>Somebody who has something for the player today. He waits where the hero comes home, wherever that is, and waves.</summary>
    public bool Calls { get; init; }
}

/// <summary>
/// What a feature has standing in the country around the keep, such as finds, quests or fishing holes. It is found because it is there, and made
/// anew for each visit.
/// Who changes what stands there emits <see cref="EventName.HomeMap.UpdateUnits"/>; what has not changed stays where it is.
/// </summary>
public abstract class HomeMapUnits
{
    /// <summary>All that stands there now.</summary>
    public abstract IEnumerable<HomeMapUnit> GetUnits(SpawnPointContainer points);

    /// <summary>The player has come home.</summary>
    public virtual void OnHome() { }

    /// <summary>Called with each second while he is there: the place for what comes and goes with time.</summary>
    public virtual void OnSecond() { }
}
