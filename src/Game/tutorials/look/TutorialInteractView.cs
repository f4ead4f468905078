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

    /// <summary>Between it and what it speaks of, and how far the title of a sheet lies above that.</summary>
    const float gap = 16, ribbon = 60;

    /// <summary>In wide windows the button for the next battle takes so much at the right of home.</summary>
    const float battle = 646;

    /// <summary>Half the width, and the height, of the hero and of the keep with its lantern.</summary>
    static readonly Vector2 hero = new(.6f, 1.7f), keep = new(1.3f, 4.5f);

    [Field(Required = true)] public Text words = null!;

    /// <summary>Seconds for which even the shortest sentence stays.</summary>
    [Field] public float timeRemain = 4;

    /// <summary>Upright and wide: from the lower edge in a battle and at home, above what is proposed there, and from the upper one over a window.</summary>
    [Field] public Vector2 low = new(352, 30), home = new(720, 410), high = new(366, 190);

    /// <summary>The narrowest plate, and what it has beside the words.</summary>
    [Field] public float least = 420, around = 200;
    [Field] public Vector2 widest = new(690, 820);

    /// <summary>What it speaks of.</summary>
    public Func<Rect>? About { get; set; }

    string said = "";
    double saidAt;
    float lasts;
    bool stays, isHigh;
    List<BuildSlot> signs = [];

    /// <summary>Says it until it is read, or the player goes on. What <paramref name="stays"/> is there until something else is said, but makes way for windows and signs.</summary>
    /// <param name="least">Seconds for which it stays, however short it is.</param>
    public void Say(string text, bool stays = false, float least = 0)
    {
        lasts = least;
        if (!IsActive) opacity = 0;
        (words.text, said, this.stays, saidAt) = (text, text, stays, Time.UnscaledNow);
        signs = stays ? Scenes.FindAll<BuildSlot>(inactive: true) : [];
        Object.SetActive(true);
        isHigh = IsBest();
        Settle();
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
        if (!stays && (now > saidAt + Reading || Input.PressedAt > saidAt + notice * Reading))
        {
            Hush();
            return;
        }
        // a battle's windows but for its build sheet speak for themselves
        var makesWay = stays && (!UILoader.IsNoModalShowed() || now > saidAt + Reading && CoversSomething())
            || SceneConstant.IsInAnyBattle && UILoader.TopModal is not (null or PickStraitManager);
        opacity = Math.Clamp(opacity + Time.UnscaledDelta / (makesWay ? -fading : fading), 0, 1);
        Settle();
    }

    bool CoversSomething()
    {
        var area = OnWindow;
        if (Covers(BattleManager.mainHero, hero) || Covers(BattleManager.mainBuilding, keep)) return true;
        foreach (var sign in signs) if (sign.Exists() && sign.Object.ActiveInHierarchy && area.Overlaps(sign.OnWindow)) return true;
        return false;
    }

    bool Covers(UnitBattleInterface? unit, Vector2 size) => unit?.UnitTransform.Position is { } at
        && OnWindow.Overlaps(Rect.Between(Camera.ToWindow(at + size with { X = -size.X }), Camera.ToWindow(at + new Vector2(size.X, 0))));

    /// <summary>With the sheet in which somebody builds meanwhile.</summary>
    Rect Taken
    {
        get
        {
            var about = About?.Invoke() ?? default;
            if (UILoader.TopModal is not PickStraitManager { panel.OnWindow: var sheet }) return about;
            sheet = Rect.Between(sheet.Min - new Vector2(0, ribbon * Screen.Scale), sheet.Max);
            return about.Width > 0 ? Rect.Between(Vector2.Min(about.Min, sheet.Min), Vector2.Max(about.Max, sheet.Max)) : sheet;
        }
    }

    /// <summary>It lies best in the upper half.</summary>
    bool IsBest() => Taken is { Width: > 0 } taken ? taken.Centre.Y > Screen.Size.Y / 2 : !stays && UILoader.TopModal != null;

    /// <summary>In its half, and there beside what it speaks of, and the hand that points there, if these reach as far.</summary>
    void Settle()
    {
        Lie();
        if (!OnWindow.Overlaps(Taken) || IsBest() == isHigh) return;
        isHigh = !isHigh;
        Lie();
    }

    void Lie()
    {
        var place = isHigh ? high : SceneConstant.IsInHomeScene ? home : low;
        width = Math.Clamp(words.LineWidth + around, least, Wide.IsNow ? widest.Y : widest.X);
        x = !isHigh && SceneConstant.IsInHomeScene && Wide.IsNow ? Math.Min(0, (Ui.Size.X - width) / 2 - battle) : 0;
        (anchor, y) = isHigh ? (Anchor.Top, Wide.IsNow ? place.Y : place.X) : (Anchor.Bottom, -(Wide.IsNow ? place.Y : place.X));
        var (own, taken) = (OnWindow, Taken);
        if (taken.Width <= 0 || !own.Overlaps(taken)) return;
        var above = (own.Bottom - taken.Top) / Screen.Scale + gap;
        y += own.Top / Screen.Scale - above > gap ? -above : (taken.Bottom - own.Top) / Screen.Scale + gap;
    }
}
