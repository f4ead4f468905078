namespace Lanternhold;

/// <summary>What a boss wants to do to a building hangs over it, and a thread leads to him; where the building is out of the picture, it hangs at its edge.</summary>
public sealed class WishView : View
{
    /// <summary>How high above the building's foot it hangs, how large it and the plate behind it are, how far it sways, and how thick the thread is.</summary>
    const float high = 3.2f, size = 1.3f, plate = 1.75f, sways = .2f, thin = .05f;

    /// <summary>So high are his hands.</summary>
    static readonly Vector2 hand = new(0, .8f);

    static readonly Tint dark = Tint.Parse("#3A0B4A");

    UnitBattleInterface? house;
    BossTrick? boss;
    Picture? thing;

    public WishView() => layer = Above;

    public void Tie(UnitBattleInterface house, BossTrick boss, string thing) => (this.house, this.boss, this.thing) = (house, boss, Pictures.Get(thing));

    protected override void OnHide() => (house, boss, thing) = (null, null, null);

    protected override float Reach => 40;

    public override void OnLateFrame()
    {
        if (house == null) return;
        var above = house.UnitTransform.Position + new Vector2(0, high);
        Object.Position = Camera.Sees(above) ? above : BossFace.AtEdge(above);
    }

    protected override void Draw(DrawList list, in Matrix3x2 place)
    {
        if (thing == null || boss is not { IsUp: true }) return;
        BossThread.Draw(list, boss.Object.Position + hand, Object.Position, thin, BossTrick.lost, Tint.White);
        var at = Matrix3x2.CreateTranslation(0, 100 * sways * MathF.Sin((float)SkillClock.Now * 4)) * place;
        list.Add(Pictures.Disc, Matrix3x2.CreateScale(plate) * at, BossTrick.lost);
        list.Add(Pictures.Disc, Matrix3x2.CreateScale(plate * .86f) * at, dark);
        list.Add(thing, Matrix3x2.CreateScale(size) * at, Tint.White);
    }
}
