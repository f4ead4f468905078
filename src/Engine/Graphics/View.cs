using System.Numerics;

namespace Lanternhold.Engine;

/// <summary>What kind of thing it is, for the colours of the night: the ground darkens most, fighters least.</summary>
public enum Shade { None, Ground, Nature, Buildings, Units }

/// <summary>
/// Something to be seen in the world, at the place of its object. What stands is drawn by its foot line, the farther the earlier; ties by id.
/// </summary>
public abstract class View : Component
{
    /// <summary>Sorting layers, from back to front; numbers between and beyond them are free.</summary>
    public const int Ground = 0, Marks = 100, Standing = 200, Above = 300, Over = 400;

    [Field] public int layer = Standing;

    /// <summary>Before or behind all others of its layer, whatever their foot lines.</summary>
    [Field] public int order;

    /// <summary>Height of the object above its foot line in world units: for what flies, or stands on something.</summary>
    [Field] public float height;

    /// <summary>World units by which it counts as nearer than it stands: who matters most is not lost in a crowd.</summary>
    [Field] public float nearer;
    internal virtual float Nearer => nearer;

    internal int Slot = -1;

    public sealed override void OnEnable() { World.Add(this); OnShow(); }
    public sealed override void OnDisable() { World.Remove(this); OnHide(); }

    protected virtual void OnShow() { }
    protected virtual void OnHide() { }

    /// <summary>How far from its object, in world units before its scale, anything of it may be seen.</summary>
    protected internal abstract float Reach { get; }

    /// <summary>Draws it. <paramref name="place"/> turns drawing units from the object's place into pixels of the window.</summary>
    protected internal abstract void Draw(DrawList list, in Matrix3x2 place);

    /// <summary>The same for its shadow; all shadows lie below all that stands.</summary>
    protected internal virtual void DrawShadow(DrawList list, in Matrix3x2 place) { }

    /// <summary>Names its lamps, at night only. They light the ground and all who stand there.</summary>
    protected internal virtual void Shine(in Matrix3x2 place) { }

    /// <summary>Its foot line in the window.</summary>
    private protected Vector2 Foot(in Matrix3x2 place) => new(place.M31, place.M32 + height * Camera.PixelsPerUnit);

    /// <summary>Names the pictures that it may show, to be painted ahead.</summary>
    protected internal virtual void Tell(ISet<Picture> pictures) { }

    private protected static readonly Tint ShadowTint = Tint.Parse("#4D2A1B4A");

    /// <summary>An oval on the ground, in drawing units.</summary>
    protected static void Shadow(DrawList list, in Matrix3x2 place, float x, float halfWidth, float halfHeight) =>
        list.Add(Pictures.Disc, Matrix3x2.CreateScale(halfWidth / 64, halfHeight / 64) * Matrix3x2.CreateTranslation(x, 0) * place, ShadowTint);
}
