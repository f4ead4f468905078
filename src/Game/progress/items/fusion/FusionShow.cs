namespace Lanternhold;

/// <summary>The foods fly into the one that eats them, which swells with each; then it jumps into its new frame.</summary>
sealed class FusionShow
{
    // parts of the whole time
    const float time = 1.6f, eat = .26f, between = .18f, jump = .5f, land = .64f, swell = .18f;

    Tween tween;

    public bool IsRunning { get; private set; }

    public void Skip() => tween.Complete();

    public async Task Play(Element main, IReadOnlyList<Element> foods, Element result, Element glow)
    {
        IsRunning = true;
        SoundManager.Play("gear_fused");
        HapticService.PlayMedium();
        var ways = foods.Select(food => Way(food, main)).ToList();
        var last = Way(main, result);
        tween = Tween.Run(main.Object, 0f, 1f, time, Pose).With(Ease.Linear).On(Clock.Unscaled);
        await Wait.Until(() => !tween.IsRunning, SceneLoadAsync.WhileScene);
        IsRunning = false;
        if (!main.Exists()) return;
        foreach (var element in (Element[])[main, .. foods, result, glow]) (element.Object.LocalPosition, element.Object.LocalScale) = (Vector2.Zero, Vector2.One);

        void Pose(float now)
        {
            var size = 1f;
            for (var i = 0; i < foods.Count; i++)
            {
                var way = Part(now, between * i, between * i + eat);
                (foods[i].Object.LocalPosition, foods[i].Object.LocalScale) = (ways[i] * way * way, new(1 - way * way));
                size += swell * Bump(Part(now, between * i + eat - .04f, between * i + eat + .08f));
            }
            var jumped = Part(now, jump, land);
            (main.Object.LocalPosition, main.Object.LocalScale) = (last * jumped * jumped, new(jumped < 1 ? size : 0));
            var landed = Part(now, land, land + .16f);
            result.Object.LocalScale = new(1 + .4f * Bump(landed));
            result.opacity = landed > 0 ? 1 : .55f;
            glow.Object.LocalScale = new(1 + .6f * Bump(Part(now, land, 1)));
        }
    }

    static Vector2 Way(Element from, Element to) => from.Parent!.FromWindow(to.WindowPosition) - from.Parent.FromWindow(from.WindowPosition);

    /// <summary>How much of the time between two moments is over.</summary>
    static float Part(float now, float from, float to) => Math.Clamp((now - from) / (to - from), 0, 1);

    static float Bump(float part) => MathF.Sin(part * MathF.PI);
}
