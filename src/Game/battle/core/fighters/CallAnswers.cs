namespace Lanternhold;

/// <summary>A small horn above each soldier who has heard the hero's, from the press on until he is there: also above who has to get out of a fight first.</summary>
public sealed class CallAnswers : View
{
    /// <summary>World units: how large it is, how far above a head, and how high it hops; and how often in a second.</summary>
    const float size = .55f, above = .3f, hops = .14f, often = 2;

    public CallAnswers() => layer = Above;

    /// <summary>They may be anywhere.</summary>
    protected override float Reach => 99;

    protected override void Draw(DrawList list, in Matrix3x2 place)
    {
        if (Pictures.Get("horn") is not { } horn) return;
        foreach (var troop in BattleManager.allyList)
        {
            if (!HeroLure.IsComing(troop) || troop.Unit.Get<Animator>() is not { } figure) continue;
            var at = figure.Stand + new Vector2(0, figure.Top + above + hops * MathF.Abs(MathF.Sin(often * MathF.PI * (float)Time.Now)));
            list.Add(horn, Matrix3x2.CreateScale(size * Camera.PixelsPerUnit / horn.Box.Height) * Matrix3x2.CreateTranslation(Camera.ToWindow(at)), Tint.White);
        }
    }
}
