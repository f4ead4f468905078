namespace Lanternhold;

/// <summary>
/// A small golden ring below each soldier who follows the hero's call. Who points at its switch sees the same below all who would come.
/// Who has never called is shown it for a moment with his first soldiers, and each evening again.
/// </summary>
public sealed class CallView : View
{
    /// <summary>Seconds for which who would come is shown.</summary>
    const float shown = 6;

    /// <summary>World units: below a soldier, and lines; and how much of the colour the ground has there.</summary>
    const float mark = .6f, rim = .07f, below = .4f;

    [Field] public Tint tint = Tint.White;

    double until;

    /// <summary>The call sounds.</summary>
    public bool IsOn { get; private set; }

    bool IsShown => IsOn || Time.Now < until;

    public CallView() => layer = Marks;

    /// <summary>They may be anywhere.</summary>
    protected override float Reach => IsShown ? 99 : 0;

    public void Turn(bool on) => (IsOn, until) = (on, 0);

    public void Show() => until = Time.Now + shown;

    protected override void Draw(DrawList list, in Matrix3x2 place)
    {
        if (!IsShown) return;
        var unit = Camera.PixelsPerUnit;
        // they are as golden as what a boss asks for
        var colour = (IsOn ? tint : tint.Fade((float)Math.Min(1, until - Time.Now))).Fade(HeroGround.Rings);
        foreach (var troop in BattleManager.allyList)
        {
            if (!HeroLure.IsSoldier(troop) || !(IsOn ? HeroLure.IsHis(troop) : HeroLure.Hears(troop))) continue;
            var at = Camera.ToWindow(troop.Unit.Get<Animator>()?.Stand ?? troop.UnitTransform.Position);
            list.Add(Pictures.Disc, Matrix3x2.CreateScale(mark * unit / 64) * Matrix3x2.CreateTranslation(at), colour.Fade(below));
            list.Ring(at, mark * unit, rim * unit, colour);
        }
    }
}
