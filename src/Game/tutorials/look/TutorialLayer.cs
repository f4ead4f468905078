namespace Lanternhold;

/// <summary>
/// What is seen of Oda's teaching: a framed place, a hand, a sentence, and the way out of all of it. It lies over the windows of a scene and, but for
/// that way out, keeps no press from them.
/// </summary>
public sealed class TutorialLayer : Component
{
    /// <summary>World units before the hero.</summary>
    const float ahead = 6;

    const float gap = 8;

    /// <summary>From the tip of its finger to the middle of the hand.</summary>
    const float hand = 90;

    static TutorialLayer? current;

    /// <summary>The hand points at a way, which a window may cover.</summary>
    bool isWay;

    [Field(Required = true)] public TutorialFocus focus = null!;
    [Field(Required = true)] public TutorialFinger finger = null!;
    [Field(Required = true)] public TutorialInteractView words = null!;
    [Field(Required = true)] public Button skipAll = null!;

    static TutorialLayer() => Host.AtEnd(static () => current = null);

    /// <summary>That of the scene; it comes when it is first needed.</summary>
    public static TutorialLayer Current => current.Exists() ? current : current = Assets.Load<Template>("Tutorial/tutorial_layer")!.Create<TutorialLayer>();

    public override void OnCreate()
    {
        foreach (var part in (Element[])[focus, finger, words, skipAll]) part.Object.SetActive(false);
        skipAll.Clicked = TutorialContainer.SkipAll;
        HudRoom.Add(skipAll);
    }

    /// <summary>In a battle the way out has a corner; at home it keeps to what Oda says. Where she teaches nothing, or a window has the player to itself, there is none.</summary>
    public override void OnLateFrame()
    {
        var isCovered = isWay && !UILoader.IsNoModalShowed();
        // a hand at the edge would point at another button; who plays with keys has the mark there, and no hand
        finger.opacity = isCovered || focus is { IsActive: true, Stands: false } || Input.IsByKeys ? 0 : 1;
        var isTeaching = words.IsActive || SceneConstant.IsInAnyBattle && (finger.IsActive || focus.IsActive);
        skipAll.opacity = isTeaching && !(SceneConstant.IsInAnyBattle && UILoader.IsCovered) ? 1 : 0;
        if (SceneConstant.IsInAnyBattle || !words.IsActive) return;
        var (said, own) = (words.OnWindow, skipAll.OnWindow.Size);
        var isLow = said.Centre.Y > Screen.Size.Y / 2;
        var corner = new Vector2(said.Right - own.X, isLow ? said.Top - own.Y - gap * Screen.Scale : said.Bottom + gap * Screen.Scale);
        skipAll.WindowPosition += corner - skipAll.OnWindow.Min;
    }

    /// <summary>Points at something that is pressed; with <paramref name="isFramed"/> there is light around it.</summary>
    /// <param name="told">What is written below it.</param>
    public void Show(Func<Rect> target, bool isPressed = true, bool isFramed = false, Func<Rect>? told = null)
    {
        isWay = false;
        if (isFramed) focus.Show(target); else focus.Object.SetActive(false);
        if (isPressed) finger.Show(target, told); else finger.Object.SetActive(false);
        words.About = isPressed ? () => finger.Taken : target;
    }

    /// <summary>How the hero rides there: by the stick, or by a press on the ground before him where there is a mouse.</summary>
    public void ShowWay(Vector2 to)
    {
        var stick = Scenes.Find<HomeJoystick>()?.stick;
        Show(() => stick.Exists() && !Input.IsMouse ? stick.OnWindow : Ground());
        isWay = true;

        Rect Ground()
        {
            var from = Rider.Position ?? to;
            var way = Vector2.Normalize(to - from) * ahead;
            // with the hand below it, it lies on no button
            Vector2[] ways = [way, new(way.Y, -way.X), new(-way.Y, way.X), -way];
            var at = ways.Select(next => Camera.ToWindow(from + next)).FirstOrDefault(static at => Ui.At(at) == null && Ui.At(at + new Vector2(0, hand * Screen.Scale)) == null, Camera.ToWindow(from + way));
            return new Rect(at.X, at.Y, 0, 0).Grow(20 * Screen.Scale);
        }
    }

    public void Hide()
    {
        words.About = null;
        focus.Object.SetActive(false);
        finger.Object.SetActive(false);
    }

    public static void HideAll()
    {
        if (!current.Exists()) return;
        current.Hide();
        current.words.Hush();
        current.skipAll.Object.SetActive(false);
    }
}
