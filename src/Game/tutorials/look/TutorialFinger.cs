namespace Lanternhold;

/// <summary>A hand that points at what is to be pressed: from below, or where there is no room from beside it, so that it lies on nothing that is read.</summary>
public sealed class TutorialFinger : Group
{
    /// <summary>From the middle of the place to the middle of the hand, how far it bobs, and how long that takes.</summary>
    const float away = 96, bob = 26, pace = .35f;

    /// <summary>How far it reaches into a place from beside it, and how it is turned there.</summary>
    const float tip = 20, right = 90, above = 180, left = 270;

    /// <summary>The least width of a button on which there is room for it.</summary>
    const float roomy = 600;

    static readonly Vector2 edge = new(50, 60);

    [Field(Required = true)] public Element finger = null!;

    Func<Rect> target = static () => default;
    Func<Rect>? told;
    Tween tween;

    /// <param name="told">What is written below the place, and is to be read: the hand lies below it.</param>
    public void Show(Func<Rect> target, Func<Rect>? told = null)
    {
        (this.target, this.told) = (target, told);
        Object.SetActive(true);
        Follow();
    }

    public override void OnEnable() => tween = Tween.Run(this, 0f, bob, pace, value => finger.Object.LocalPosition = new(0, value)).With(Ease.Linear).Repeat(loop: Loop.Yoyo).On(Clock.Unscaled);
    public override void OnDisable() => tween.Kill();
    public override void OnFrame() => Follow();

    /// <summary>What is to be pressed, in pixels of the window.</summary>
    public Vector2 Aim => Place.Centre;

    /// <summary>The place and the hand.</summary>
    public Rect Taken => Place.Join(finger.OnWindow);

    /// <summary>What lies beyond the window is that way.</summary>
    Rect Place
    {
        get
        {
            var place = target();
            var at = Vector2.Clamp(place.Centre, edge * Screen.Scale, Screen.Size - edge * Screen.Scale);
            return at == place.Centre ? place : new Rect(at.X, at.Y, 0, 0);
        }
    }

    void Follow()
    {
        var place = Place;
        var (size, at) = (place.Size / Screen.Scale, place.Centre / Screen.Scale);
        var half = Math.Min(size.Y / 4, away / 2);
        var beside = size.X / 2 - tip + 2 * away;
        // one that is as wide as the window has room on itself, beside its words
        var isOn = at.X + beside > Ui.Size.X && size.X > roomy;
        var turn = at.Y + half + 2 * away <= Ui.Size.Y ? 0 : isOn || at.X + beside <= Ui.Size.X ? right : at.X - beside >= 0 ? left : above;
        if (turn is left or right) half = size.X / 2 - (isOn ? 2 * away : tip);
        else if (turn == 0 && told?.Invoke() is { Width: > 0 } words) half = Math.Max(half, (words.Bottom - place.Centre.Y) / Screen.Scale);
        Object.LocalRotation = turn;
        finger.y = away + half;
        WindowPosition += place.Centre - OnWindow.Centre;
    }
}
