namespace Lanternhold;

/// <summary>What is left of the keep while a boss is there, whose blows dim it wherever the hero fights. It flashes when some is lost.</summary>
public sealed class KeepLight : Component
{
    /// <summary>Seconds for which the bar flashes, and of one flash.</summary>
    const float flashes = .9f, flash = .15f;

    [Field(Required = true)] public HPBarController keepBar = null!;
    [Field(Required = true)] public Element keep = null!;
    [Field(Required = true)] public Text rest = null!;

    /// <summary>The same in the banner of the keep: it is read once.</summary>
    [Field(Required = true)] public Element inBanner = null!;

    /// <summary>Of smaller blows it tells together.</summary>
    const float least = .0095f;

    string colours = "";

    /// <summary>What was left when it last flashed, and when that was.</summary>
    float before;
    double changed;

    /// <summary>The last figure that was read; the language may change in a battle.</summary>
    static (int Percent, int Seconds, string Language, string Words) known = (0, 0, "", "");

    public static float Left => BattleManager.mainBuilding is { } keep ? keep.CurrentHealth / keep.MaxHealth : 0;

    /// <summary>Less is no difference.</summary>
    const float crumb = .001f;

    /// <summary>The same in whole hundredths, none more than there are: stars hang on them.</summary>
    public static int Percent => (int)MathF.Floor(100 * (Left + crumb));

    /// <summary>What is left, as all say it at this moment: as long as the keep stands that is never nothing. At last that is time.</summary>
    public static string Rest
    {
        get
        {
            var (percent, seconds) = (Left > 0 ? Math.Max(1, Percent) : 0, LastTenth.Seconds);
            if ((percent, seconds, Texts.Language) != (known.Percent, known.Seconds, known.Language))
                known = (percent, seconds, Texts.Language, seconds > 0 ? Texts.Get("battle", "last_light", seconds) : U.FormatPercent(percent / 100.0));
            return known.Words;
        }
    }

    public override void OnCreate() => colours = keepBar.colours;

    public override void OnEnable()
    {
        (before, changed) = (Left, double.NegativeInfinity);
        inBanner.Object.SetActive(false);
    }

    public override void OnDisable() { if (inBanner.Exists()) inBanner.Object.SetActive(true); }

    public override void OnFrame()
    {
        var left = Left;
        keepBar.UpdateValue(left);
        (keepBar.Shielded, keepBar.InReach) = (BossActs.IsKeepGuarded ? 1 : 0, WeakSide.Stolen());
        before = Math.Max(before, left);
        var since = Time.Now - changed;
        if (before - left > least) Lose(left);
        keepBar.colours = since < flashes && since % (2 * flash) < flash ? "main=white" : colours;
        rest.text = Rest;
    }

    void Lose(float left)
    {
        (before, changed) = (left, Time.Now);
        keep.Object.Swell(1.5f, .4f);
    }
}
