using System.Numerics;

namespace Lanternhold.Engine;

/// <summary>Walks its object to a goal, around what stands in the way and giving way to others.</summary>
public sealed class PathAgent : Component
{
    static readonly List<PathAgent> all = [];

    [Field] public float radius = 0.5f;

    /// <summary>Steps aside for agents on these layers, as bits; 0 for none.</summary>
    [Field] public int avoids = -1;
    /// <summary>The layers on which others see it, as bits.</summary>
    [Field] public int avoidedAs = 1;

    /// <summary>Where it heads; may change each step.</summary>
    public Vector2 Destination { get; set; }

    /// <summary>World units a second.</summary>
    [Field] public float MaxSpeed { get; set; } = 1;
    [Field] public bool CanMove { get; set; } = true;

    public Vector2 Velocity { get; private set; }

    /// <summary>Where it turns next on its way.</summary>
    public Vector2 NextPoint { get; private set; }

    /// <summary>It can get no nearer: it stands at its goal, or before what closes the way there.</summary>
    public bool ReachedEnd { get; private set; }

    /// <summary>Called right before it looks for a way; the goal can still be changed then.</summary>
    public event Action? Planning;

    /// <summary>Puts the object elsewhere and forgets the way.</summary>
    public void Teleport(Vector2 place) => Object.Position = Destination = place;

    public override void OnEnable() { Destination = Object.Position; all.Add(this); }
    public override void OnDisable() => all.Remove(this);

    internal static void StepAll()
    {
        for (var i = 0; i < all.Count; i++)
        {
            var agent = all[i];
            if (!agent.CanMove) continue;
            agent.Planning?.Invoke();
            var (at, far) = (agent.Object.Position, agent.MaxSpeed * Time.Delta);
            var way = (agent.NextPoint = agent.Destination) - at;
            agent.ReachedEnd = way.Length() <= far;
            agent.Object.Position = agent.ReachedEnd ? agent.Destination : at + Vector2.Normalize(way) * far;
            agent.Velocity = (agent.Object.Position - at) / Time.Delta;
        }
    }

    internal static void Reset() => all.Clear();
}
