namespace Lanternhold;

/// <summary>A gift shows itself over whoever gets something by it, and is gone.</summary>
public sealed class FavorSign : Component
{
    const float high = 3.2f, rises = .5f, stays = 1.6f, leaves = .25f;

    [Field(Required = true)] public PictureView drawing = null!;

    public void Show(string picture)
    {
        drawing.picture = picture;
        Object.LocalScale = Vector2.Zero;
        Object.ScaleTo(1, rises).With(Ease.OutBack).On(Clock.Unscaled);
        Object.MoveTo(Object.Position + new Vector2(0, high), rises).On(Clock.Unscaled)
            .Then(() => Object.ScaleTo(0, leaves).On(Clock.Unscaled).After(stays).Then(() => PoolService.Despawn(this)));
    }
}
