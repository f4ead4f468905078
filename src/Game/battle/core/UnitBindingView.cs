namespace Lanternhold;

/// <summary>Named points on a unit's body.</summary>
public enum UnitView { PassivePoint, ActivePoint, CastPoint, Torso, EffectHead, EffectBody, ChattingPoint, EffectLeg, HpBarPoint }

/// <summary>Where things attach to a unit: its components bind their points here, everybody else asks by name.</summary>
public sealed class UnitBindingView(SceneObject origin)
{
    readonly SceneObject?[] points = new SceneObject?[Enum.GetValues<UnitView>().Length];
    readonly bool[] bound = new bool[Enum.GetValues<UnitView>().Length];

    /// <summary>The body's scale when it was made, before anything grew or mirrored it.</summary>
    public Vector2 UnitLocalScaleDefault { get; } = origin.LocalScale;

    public void BindingView(UnitView part, SceneObject? point) => (points[(int)part], bound[(int)part]) = (point, true);

    /// <summary>The point bound last; a place on its figure when none ever was; none when somebody bound none.</summary>
    public SceneObject? Transform(UnitView part) => bound[(int)part] ? points[(int)part] : points[(int)part] ??= OnFigure(part);

    /// <summary>Most bodies are never asked for their head, so it is made when somebody asks. Buildings and those without a figure have none.</summary>
    SceneObject OnFigure(UnitView part)
    {
        var height = part switch { UnitView.EffectHead => .8f, UnitView.Torso or UnitView.EffectBody => .45f, _ => 0 };
        if (height == 0 || origin.GetBelow<Animator>(inactive: true) is not { Rig.Stands: false } figure) return origin;
        return new SceneObject($"{part}", figure.Object) { LocalPosition = new(0, height * figure.Top / figure.Object.Scale.Y) };
    }

    /// <summary>Like <see cref="Transform"/>, but always a place that exists.</summary>
    public SceneObject Place(UnitView part) => Transform(part) is { IsAlive: true } point ? point : origin;
}
