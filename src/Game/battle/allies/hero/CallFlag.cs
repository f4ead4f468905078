namespace Lanternhold;

/// <summary>Where the hero has left his troops: they fight in the ring around it. It goes when nobody holds it any more.</summary>
public sealed class CallFlag : View
{
    [Field] public Tint tint = Tint.White;

    public CallFlag() => layer = Marks;

    protected override float Reach => HeroLure.Guard + 1;

    public override void OnFrame()
    {
        foreach (var troop in BattleManager.allyList)
            if (troop.move is { IsLuring: false, Ground: { } ground } && ground == Object.Position) return;
        PoolService.Despawn(Object);
    }

    protected override void Draw(DrawList list, in Matrix3x2 place) => CallView.Ring(list, place.Translation, HeroLure.Guard * Camera.PixelsPerUnit, tint);
}
