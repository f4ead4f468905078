namespace Lanternhold;

/// <summary>The ways in which windows come and go. All on unscaled time: they live on while a battle is paused.</summary>
static class WindowMotion
{
    const float veilTime = .16f, panelTime = .22f, sideTime = .24f, belowTime = .26f, leaveTime = .12f, pictureTime = 1.1f, awayTime = .5f, near = 1.2f, partGap = .03f, momentGap = .09f, dealt = .6f, ribbonHeight = 100;

    /// <summary>So high is the sky above those who stand in a great picture.</summary>
    const float sky = 770;

    public static async Task Appear(Window window)
    {
        var panel = window.panel ?? window;
        // a great moment has a sound of its own
        if (window.motion is Motion.Panel or Motion.Below or Motion.Side) SoundManager.Play(SoundUI.sfx_ui_popup_open);
        switch (window.motion)
        {
            case Motion.None: return;
            case Motion.Side:
                await Pass(window, new(Ui.Size.X, 0), Vector2.Zero);
                return;
            case Motion.Below:
                Fade(window, 0, 1, veilTime);
                Parts(window, .04f).Forget();
                await Slide(panel, new(0, panel.Inside.Height), Vector2.Zero, belowTime);
                return;
            case Motion.Moment:
                Fade(window, 0, 1, veilTime);
                // the player need not wait for the last thing
                Parts(window, momentGap, sideTime).Forget();
                if (window.ribbon != null) await Grow(window.ribbon, .5f, 1, sideTime);
                return;
            case Motion.Picture:
                Fade(window, 0, 1, veilTime);
                Parts(window, momentGap, pictureTime + belowTime).Forget();
                if (window.ribbon != null) Grow(window.ribbon, .5f, 1, sideTime, after: pictureTime + belowTime / 2).Forget();
                if (window.scene != null) Near(window.scene);
                await Slide(panel, new(0, Ui.Size.Y - panel.Box.Top + ribbonHeight), Vector2.Zero, belowTime, after: pictureTime);
                return;
            default:
                // the panel is a thing: only what lies around it fades, or all behind would show through it
                foreach (var part in Around(window, panel)) Fade(part, 0, part.opacity, veilTime);
                Parts(window, partGap).Forget();
                if (window.ribbon is { } ribbon) Slide(ribbon, new(0, -24), Vector2.Zero, panelTime, .06f).Forget();
                // a sheet beside a building is smaller than it was drawn
                var whole = panel.Object.LocalScale.X;
                await Grow(panel, .85f * whole, whole, panelTime);
                return;
        }
    }

    public static async Task Vanish(Window window)
    {
        if (window.motion == Motion.None) return;
        if (window.motion == Motion.Side) { await Pass(window, Vector2.Zero, new(Ui.Size.X, 0)); return; }
        var panel = window.panel ?? window;
        if (window.motion == Motion.Below) Slide(panel, Vector2.Zero, new(0, panel.Inside.Height), leaveTime).Forget();
        else Grow(panel, panel.Object.LocalScale.X, .8f * panel.Object.LocalScale.X, leaveTime, Ease.InQuad).Forget();
        foreach (var part in Around(window, panel)) Fade(part, part.opacity, 0, leaveTime);
        Fade(panel, 1, 0, leaveTime / 2, after: leaveTime / 2);
        await Wait.Seconds(leaveTime, Clock.Unscaled, window.WhileAlive);
    }

    /// <summary>All in the window but its panel.</summary>
    static IEnumerable<Element> Around(Window window, Element panel) => window.Object.Children.Select(static part => part.Get<Element>()).OfType<Element>().Where(part => part != panel);

    /// <summary>A full window goes by. What is the same in the one below it, such as the money, keeps its place.</summary>
    static Task Pass(Window window, Vector2 from, Vector2 to)
    {
        foreach (var part in Around(window, window)) if (!window.still.Contains(part)) Slide(part, from, to, sideTime).Forget();
        return Wait.Seconds(sideTime, Clock.Unscaled, window.WhileAlive);
    }

    /// <summary>A picture fills the window, then makes room for the panel.</summary>
    static void Near(Element scene)
    {
        var (rest, thing, middle) = (scene.Object.LocalScale, scene.Object, Ui.Size / 2);
        (thing.LocalScale, thing.LocalPosition) = (rest * Math.Max(near, middle.Y / sky), middle - scene.Box.Min);
        thing.ScaleTo(rest, awayTime).With(Ease.InOutQuad).On(Clock.Unscaled).After(pictureTime - belowTime / 2);
        thing.MoveLocalTo(Vector2.Zero, awayTime).With(Ease.InOutQuad).On(Clock.Unscaled).After(pictureTime - belowTime / 2);
    }

    /// <summary>The parts of the container come one after the other, the seventh and later with the sixth.</summary>
    static Task Parts(Window window, float gap, float start = .06f)
    {
        if (window.container is not { } container) return Task.CompletedTask;
        var last = 0f;
        var most = gap < .05f ? 5 : 15;
        // however many there are, nobody waits long for the last one
        if (gap > dealt / container.Object.Children.Count) gap = dealt / container.Object.Children.Count;
        for (var i = 0; i < container.Object.Children.Count; i++)
        {
            if (container.Object.Children[i].Get<Element>() is not { } part) continue;
            last = start + Math.Min(i, most) * gap;
            Fade(part, 0, part.opacity, .12f, last);
            Grow(part, .85f, 1, panelTime, after: last).Forget();
        }
        return Wait.Seconds(last + panelTime, Clock.Unscaled, window.WhileAlive);
    }

    /// <summary>Brings all parts into their places; false when they are there.</summary>
    public static bool Hurry(Window window)
    {
        if (window.motion is not (Motion.Moment or Motion.Picture) || window.container is not { } container) return false;
        var late = false;
        foreach (var part in container.Object.Children)
        {
            if (part.Get<Element>() is not { } element) continue;
            late |= element.opacity < 1;
            Tween.KillAll(element, complete: true);
            Tween.KillAll(part, complete: true);
        }
        return late;
    }

    static void Fade(Element element, float from, float to, float time, float after = 0)
    {
        element.opacity = from;
        element.FadeTo(to, time).On(Clock.Unscaled).After(after);
    }

    static Task Grow(Element element, float from, float to, float time, Ease ease = Ease.OutBack, float after = 0)
    {
        element.Object.LocalScale = new(from);
        element.Object.ScaleTo(to, time).With(ease).On(Clock.Unscaled).After(after);
        return Wait.Seconds(after + time, Clock.Unscaled, element.WhileAlive);
    }

    static Task Slide(Element element, Vector2 from, Vector2 to, float time, float after = 0)
    {
        element.Object.LocalPosition = from;
        element.Object.MoveLocalTo(to, time).On(Clock.Unscaled).After(after);
        return Wait.Seconds(after + time, Clock.Unscaled, element.WhileAlive);
    }
}
