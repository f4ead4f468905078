namespace Lanternhold;

/// <summary>What Oda says, or somebody else whose face is there instead of hers: one sentence at a time, beside what it speaks of. It keeps no press from what is behind it.</summary>
public sealed class TutorialInteractView : Group
{
    /// <summary>Seconds in which a sentence comes; what needs its place has it at once.</summary>
    const float fading = .25f;

    /// <summary>The part of the time to read it after which a press ends a sentence: an earlier one was meant for something else.</summary>
    const float notice = .4f;

    /// <summary>Seconds to read a letter.</summary>
    const float letter = .06f;

    /// <summary>Between it and what it speaks of.</summary>
    const float gap = 16;

    const string oda = "guide-oda";

    [Field(Required = true)] public Text words = null!;
    [Field(Required = true)] public Portrait face = null!;

    /// <summary>Seconds for which even the shortest sentence stays.</summary>
    [Field] public float timeRemain = 4;

    /// <summary>The narrowest plate, and what it has beside the words.</summary>
    [Field] public float least = 420, around = 200;
    [Field] public Vector2 widest = new(690, 700);

    /// <summary>What it speaks of.</summary>
    public Func<Rect>? About { get; set; }

    string said = "";
    double saidAt;
    float lasts;
    bool stays;
    readonly Sentence place;

    public TutorialInteractView() => place = new(this, Floats.Speech);

    /// <summary>Says it until it is read, or the player goes on. What <paramref name="stays"/> is there until something else is said, but makes way for windows and signs.</summary>
    /// <param name="least">Seconds for which it stays, however short it is.</param>
    /// <param name="speaker">The rig of who is seen beside it.</param>
    public void Say(string text, bool stays = false, float least = 0, string speaker = oda)
    {
        face.rig = speaker;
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
        opacity = makesWay ? 0 : Math.Min(1, opacity + Time.UnscaledDelta / fading);
    }

    public override void OnLateFrame()
    {
        // on the way to what it speaks of the hand lies, too
        var about = About?.Invoke() ?? default;
        place.About = about.Width > 0 ? about.Grow(gap * Screen.Scale) : default;
        place.Lay();
        opacity = Math.Min(opacity, place.Seen);
    }
}
