namespace Lanternhold;

/// <summary>
/// Below the bar of the keep: who has just taken some of its light, and how much. What he takes while that is read is added to it; of several he is named who has taken most.
/// What a boss drinks as time goes by has a word and a colour of its own, and nobody reads it as the price of what he has just done right.
/// </summary>
public sealed class LightLoss : BattleListener
{
    /// <summary>Seconds for which it is read after the last bite, and after which it begins anew however many bite.</summary>
    const float read = 2.2f, lately = 5;

    public const string drunk = "main=purple";

    /// <summary>Of so many hundredths one reads from where the thief has come, too.</summary>
    const int much = 3;

    [Field(Required = true)] public Text words = null!;
    [Field(Required = true)] public Panel view = null!;

    /// <summary>What stops a boss who drinks: below that, the first time in a night.</summary>
    [Field(Required = true)] public Text stops = null!;
    bool isStopTold;

    /// <summary>What each kind has taken since nobody was named.</summary>
    readonly Dictionary<(int Enemy, bool Drinks), float> taken = [];
    ((int Enemy, bool Drinks) By, int Percent) told;
    string struck = "";
    double began, until;

    /// <summary>Until then one reads there what else has gone: in the middle of a boss's trick nobody else would say it. So many seconds of the player's that takes.</summary>
    double said;
    const float stays = 5;

    /// <summary>What the keep had at last: a blow may be larger than that, or than what it takes.</summary>
    float had;

    /// <summary>So much was left while a boss had the rest in her candles: that is read until some comes home.</summary>
    float? lent;
    const float home = .01f;

    public override void OnCreate()
    {
        struck = view.colours;
        Clear();
        Hear(EventName.GamePlay.LightTaken, enemy => Add((enemy, false)));
        Hear(EventName.GamePlay.LightDrunk, gulp => Add((gulp.Boss, true)));
        Hear(EventName.GamePlay.LightLent, part =>
        {
            Tell(Texts.Get("battle", "light_lent", U.FormatPercent(part)), drunk);
            lent = had = KeepLight.Left;
        });
        Hear(EventName.GamePlay.FinishNight, () =>
        {
            Clear();
            isStopTold = false;
        });
    }

    public override void OnEnable() => had = KeepLight.Left;

    /// <summary>The bar of the boss has gone, and with it what was read there: the next one tells nothing of that.</summary>
    public override void OnDisable()
    {
        Clear();
        said = 0;
    }

    void Clear()
    {
        taken.Clear();
        isStopTold |= stops.text != "";
        (told, view.opacity, stops.text, lent) = (default, 0, "", null);
    }

    public void Tell(string what, string? colours = null)
    {
        Clear();
        (words.text, view.colours, view.opacity, said) = (what, colours ?? struck, 1, Time.UnscaledNow + stays);
        view.Object.Swell(1.2f, .3f);
    }

    /// <summary>What is still read there is true no more: something else is, or nothing.</summary>
    public void Correct(string what, string then)
    {
        if (view.opacity == 0 || words.text != what) return;
        if (then == "") Clear();
        else words.text = then;
    }

    void Add((int Enemy, bool Drinks) by)
    {
        var lost = had - KeepLight.Left;
        had = KeepLight.Left;
        if (lost > 0) Take(by, lost);
    }

    void Take((int Enemy, bool Drinks) by, float lost)
    {
        var now = Time.Now;
        if (taken.Count > 0 && now > began + lately) Clear();
        if (taken.Count == 0) began = now;
        until = now + read;
        taken[by] = taken.GetValueOrDefault(by) + lost;
        if (Time.UnscaledNow >= said) Name();
    }

    void Name()
    {
        var (most, part) = taken.MaxBy(static one => one.Value);
        var percent = (int)MathF.Round(100 * part);
        if (percent == 0 || told == (most, percent)) return;
        if (told.By != most) view.Object.Swell(1.1f, .25f);
        var (who, light) = (Texts.Get("unit", $"unit_{most.Enemy}"), $"−{U.FormatPercent(percent / 100.0)}");
        (told, words.text, view.colours) = ((most, percent), most.Drinks ? Texts.Get("battle", "drinking", who, light) : U.IsBoss(most.Enemy) || percent < much ? $"{who} {light}" : $"{who} {light}, {LastNight.From(most.Enemy)}", most.Drinks ? drunk : struck);
        if (most.Drinks && !isStopTold) stops.text = Texts.Get("battle", "drinks_until");
        Show();
    }

    void Show()
    {
        var isLater = (told.By.Drinks || U.IsBoss(told.By.Enemy)) && BossTrick.IsRight;
        view.opacity = isLater ? 0 : 1;
        if (isLater) until = Math.Max(until, Time.Now + read);
    }

    public override void OnFrame()
    {
        had = KeepLight.Left;
        if (lent is { } then && had > then + home) said = double.Epsilon;
        if (Time.UnscaledNow < said) return;
        if (said > 0)
        {
            said = 0;
            // what has gone meanwhile has a name as well
            var waiting = taken.ToArray();
            Clear();
            foreach (var (by, lost) in waiting) Take(by, lost);
        }
        if (taken.Count > 0 && Time.Now > until) Clear();
        else if (told != default) Show();
    }
}
