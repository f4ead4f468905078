using System.Numerics;

namespace Lanternhold.Engine;

/// <summary>
/// Base of all that windows are made of: a rectangle in its parent's rectangle, in reference units, y downwards.
/// One element an object; children lie on top of their parent, later ones on top of earlier ones.
/// The object's own place, scale and rotation come on top of the layout, around the pivot: animations use them.
/// </summary>
public abstract class Element : Component
{
    /// <summary>Short form for <see cref="anchorMin"/>, <see cref="anchorMax"/> and <see cref="pivot"/>.</summary>
    [Field] public Anchor anchor { set => Hang(value); }
    [Field] public Vector2 anchorMin { get; set; } = new(.5f);
    [Field] public Vector2 anchorMax { get; set; } = new(.5f);
    [Field] public Vector2 pivot { get; set; } = new(.5f);

    /// <summary>Place of the pivot, counted from the anchor.</summary>
    [Field] public float x { get; set; }
    [Field] public float y { get; set; }
    /// <summary>Its measures; where it is stretched between two anchors, what it is larger than their distance.</summary>
    [Field] public float width { get; set; }
    [Field] public float height { get; set; }

    /// <summary>Fills the parent but for these edges.</summary>
    [Field] public Edges stretch { set => Hang(Anchor.Full); }
    [Field] public Fit fit { get; set; }

    /// <summary>0 to 1, for it and all in it.</summary>
    [Field] public float opacity { get; set; } = 1;
    /// <summary>When false, it and all in it look as they do but do not react.</summary>
    [Field] public bool interactable { get; set; } = true;
    /// <summary>A press on it does not reach what lies behind it.</summary>
    [Field] public bool blocks { get; set; }

    void Hang(Anchor where) { }
}

/// <summary>An element that only holds others.</summary>
public class Group : Element;
