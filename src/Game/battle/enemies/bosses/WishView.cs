namespace Lanternhold;

/// <summary>What a boss wants to do to a building hangs over it, and a thread leads to him; where the building is out of the picture, it hangs at its edge.</summary>
public sealed class WishView : View
{
    /// <summary>How large it and the plate behind it are, how far it sways, and how thick the thread is.</summary>
    const float size = .95f, plate = 1.25f, sways = .05f, thin = .05f;

    /// <summary>Its plate ends in a tip on the roof, so far below its middle: on another house behind this one it would mean that.</summary>
    const float tip = 1.4f;

    /// <summary>So far up a building its roof is, below flags and smoke.</summary>
    const float roof = .8f;

    /// <summary>So high are his hands.</summary>
    static readonly Vector2 hand = new(0, .8f);

    static readonly Tint dark = Tint.Parse("#3A0B4A");

    UnitBattleInterface? house;
    BossTrick? boss;
    Picture? thing;
    Animator? figure;

    public WishView() => layer = Above;

    public void Tie(UnitBattleInterface house, BossTrick boss, string thing) => (this.house, this.boss, this.thing, figure) = (house, boss, Pictures.Get(thing), house.UnitTransform.GetBelow<Animator>());

    protected override void OnHide() => (house, boss, thing, figure) = (null, null, null, null);

    protected override float Reach => 40;

    public override void OnLateFrame()
    {
        if (house == null) return;
        figure?.Shine(BossTrick.lost);
        var above = house.UnitTransform.Position + new Vector2(0, roof * (figure?.Top ?? 0) + tip);
        Object.Position = Camera.Sees(above) ? above : BossFace.AtEdge(above);
    }

    protected override void Draw(DrawList list, in Matrix3x2 place)
    {
        if (thing == null || boss is not { IsUp: true }) return;
        BossThread.Draw(list, boss.Object.Position + hand, Object.Position, thin, BossTrick.lost, Tint.White);
        if (house is { UnitTransform.Position: var foot } && Camera.Sees(foot)) list.Line(Camera.ToWindow(Object.Position), Camera.ToWindow(Object.Position - new Vector2(0, tip)), plate * Camera.PixelsPerUnit, BossTrick.lost, endWidth: 0);
        var at = Matrix3x2.CreateTranslation(0, 100 * sways * MathF.Sin((float)SkillClock.Now * 4)) * place;
        list.Add(Pictures.Disc, Matrix3x2.CreateScale(plate) * at, BossTrick.lost);
        list.Add(Pictures.Disc, Matrix3x2.CreateScale(plate * .86f) * at, dark);
        list.Add(thing, Matrix3x2.CreateScale(size) * at, Tint.White);
    }
}
