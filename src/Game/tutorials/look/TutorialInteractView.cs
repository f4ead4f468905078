namespace Lanternhold;

/// <summary>
/// What Oda says: one sentence at a time. It lies in the half of the window in which
/// what it speaks of is not; where that is nothing, low in a battle, and high over a window. It keeps no press from what is behind it.
/// </summary>
public sealed class TutorialInteractView : Group
{
    /// <summary>Seconds in which a sentence comes or makes way.</summary>
    const float fading = .25f;

    /// <summary>The part of the time to read it after which a press ends a sentence: an earlier one was meant for something else.</summary>
    const float notice = .4f;

    /// <summary>Seconds to read a letter.</summary>
    const float letter = .06f;

    /// <summary>Between it and what it speaks of.</summary>
    const float gap = 16;

    /// <summary>So much of the window above and below its middle belongs to neither half: what moves there moves no words.</summary>
    const float middle = .08f;

    [Field(Required = true)] public Text words = null!;

    /// <summary>Seconds for which even the shortest sentence stays.</summary>
    [Field] public float timeRemain = 4;

    /// <summary>Upright and wide: from the lower edge in a battle and at home, above what is proposed there, and from the upper one over a window.</summary>
    [Field] public Vector2 low = new(200, 128), home = new(720, 410), high = new(366, 190);

    /// <summary>The narrowest plate, and what it has beside the words.</summary>
    [Field] public float least = 420, around = 200;
    [Field] public Vector2 widest = new(690, 700);

    /// <summary>From the left edge, where it lies there in a wide battle: above the way out of all lessons.</summary>
    const float aside = 46;

    /// <summary>What it speaks of.</summary>
    public Func<Rect>? About { get; set; }

    string said = "";
    double saidAt;
    float lasts;
    bool stays, isHigh;
    readonly Floating place;

    public TutorialInteractView() => place = new(this, Floats.Speech);

    /// <summary>Says it until it is read, or the player goes on. What <paramref name="stays"/> is there until something else is said, but makes way for windows and signs.</summary>
    /// <param name="least">Seconds for which it stays, however short it is.</param>
    public void Say(string text, bool stays = false, float least = 0)
    {
        lasts = least;
        if (!IsActive) opacity = 0;
        (words.text, said, this.stays, saidAt) = (text, text, stays, Time.UnscaledNow);
        width = Math.Clamp(words.LineWidth + around, this.least, Wide.IsNow ? widest.Y : widest.X);
        place.Forget();
        Object.SetActive(true);
    }

    public bool IsSaying(string text) => IsActive && said == text;

    public void Hush()
    {
        said = "";
        Object.SetActive(false);
    }

    float Reading => Math.Max(Math.Max(timeRemain, lasts), letter * said.Length);

    public override void OnFrame()
    {
        var now = Time.UnscaledNow;
        // somebody with more to say comes first
        if (place.Seen == 0) saidAt += Time.UnscaledDelta;
        if (!stays && (now > saidAt + Reading || Input.PressedAt > saidAt + notice * Reading))
        {
            Hush();
            return;
        }
        // a battle's windows but for its build sheet speak for themselves
        var makesWay = stays && (!UILoader.IsNoModalShowed() || now > saidAt + Reading && !place.HasRoom)
            || SceneConstant.IsInAnyBattle && UILoader.TopModal is not (null or PickStraitManager);
        opacity = Math.Clamp(opacity + Time.UnscaledDelta / (makesWay ? -fading : fading), 0, 1);
    }

    public override void OnLateFrame()
    {
        // on the way to what it speaks of the hand lies, too
        var about = About?.Invoke() ?? default;
        place.About = about.Width > 0 ? about.Grow(gap * Screen.Scale) : default;
        // a wide battle has its fight in the middle, and room in the corner
        var isAside = Wide.IsNow && SceneConstant.IsInAnyBattle;
        if (isAside) isHigh = false;
        else if (about.Width <= 0) isHigh = !stays && UILoader.TopModal != null;
        else if (MathF.Abs(about.Centre.Y / Screen.Size.Y - .5f) > middle) isHigh = about.Centre.Y > Screen.Size.Y / 2;
        var away = isHigh ? high : SceneConstant.IsInHomeScene ? home : low;
        var edge = (Wide.IsNow ? away.Y : away.X) + height / 2;
        place.Lay(new(isAside ? width / 2 + aside : Ui.Size.X / 2, isHigh ? edge : Ui.Size.Y - edge));
        opacity = Math.Min(opacity, place.Seen);
    }
}
