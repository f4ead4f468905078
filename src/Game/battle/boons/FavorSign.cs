namespace Lanternhold;

/// <summary>A gift shows itself over whoever gets something by it, or is put to bed by it, and is gone.</summary>
public sealed class FavorSign : Component
{
    const float rises = .5f, leaves = .25f;

    [Field(Required = true)] public PictureView drawing = null!;
    [Field] public WordsView? number;

    /// <summary>Beside it: the card that is the reason.</summary>
    [Field] public PictureView? card;
    [Field] public float high = 3.2f, stays = 1.6f;

    public void Show(string picture, string many = "", string reason = "")
    {
        drawing.picture = picture;
        card?.picture = reason;
        number?.text = many;
        Object.LocalScale = Vector2.Zero;
        Object.ScaleTo(1, rises).With(Ease.OutBack).On(Clock.Unscaled);
        Object.MoveTo(Object.Position + new Vector2(0, high), rises).On(Clock.Unscaled)
            .Then(() => Object.ScaleTo(0, leaves).On(Clock.Unscaled).After(stays).Then(() => PoolService.Despawn(this)));
    }
}
