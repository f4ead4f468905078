namespace Lanternhold;

/// <summary>
/// Below the bar of the keep: who has just taken some of its light, and how much. What he takes while that is read is added to it; of several he is named who has taken most.
/// </summary>
public sealed class LightLoss : BattleListener
{
    /// <summary>Seconds for which it is read after the last bite, and after which it begins anew however many bite.</summary>
    const float read = 2.2f, lately = 5;

    [Field(Required = true)] public Text words = null!;

    /// <summary>What each kind has taken since nobody was named.</summary>
    readonly Dictionary<int, float> taken = [];
    Element view = null!;
    (int Enemy, int Percent) told;
    double began, until;

    /// <summary>What the keep had at last: a blow may be larger than that, or than what it takes.</summary>
    float had;

    public override void OnCreate()
    {
        view = Get<Element>()!;
        Clear();
        Hear(EventName.GamePlay.LightTaken, Add);
        Hear(EventName.GamePlay.FinishNight, Clear);
    }

    void Clear()
    {
        taken.Clear();
        (told, view.opacity) = (default, 0);
    }

    void Add(int enemy)
    {
        var (lost, now) = (had - KeepLight.Left, Time.Now);
        had = KeepLight.Left;
        if (lost <= 0) return;
        if (taken.Count > 0 && now > began + lately) Clear();
        if (taken.Count == 0) began = now;
        until = now + read;
        taken[enemy] = taken.GetValueOrDefault(enemy) + lost;
        var (most, part) = taken.MaxBy(static one => one.Value);
        var percent = (int)MathF.Round(100 * part);
        if (percent == 0 || told == (most, percent)) return;
        if (told.Enemy != most) view.Object.Swell(1.1f, .25f);
        (told, words.text, view.opacity) = ((most, percent), $"{Texts.Get("unit", $"unit_{most}")} −{U.FormatPercent(percent / 100.0)}", 1);
    }

    public override void OnFrame()
    {
        had = KeepLight.Left;
        if (taken.Count > 0 && Time.Now > until) Clear();
    }
}
