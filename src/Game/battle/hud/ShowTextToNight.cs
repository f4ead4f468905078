namespace Lanternhold;

/// <summary>Who has felled the hero, how long he is still away, and what the keep has lost meanwhile.</summary>
public sealed class ShowTextToNight : BattleListener
{
    [Field(Required = true)] public Text who = null!, alone = null!;
    [Field(Required = true)] public Bar bar = null!;

    int tenths, lost;

    /// <summary>What the keep had when he fell.</summary>
    float before;

    public override void OnCreate()
    {
        Show(false);
        Hear(EventName.GamePlay.HeroDie, () =>
        {
            (tenths, lost, before) = (-1, -1, KeepLeft);
            // this says more than what hit him last
            BossWords.Hush();
            // nobody else strikes without a name while a boss is there
            who.text = (LastNight.HitsHero ?? BattleManager.bossList.FirstOrDefault()) is { } felled ? Texts.Get("battle", "hero_fallen", Texts.Get("unit", $"unit_{felled.UnitId}")) : "";
        });
    }

    void Show(bool isAway)
    {
        bar.Object.SetActive(isAway);
        who.Object.SetActive(isAway);
        alone.Object.SetActive(isAway && BattleManager.mainBuilding != null);
    }

    static float KeepLeft => BattleManager.mainBuilding is { } keep ? keep.CurrentHealth / keep.MaxHealth : 0;

    public override void OnFrame()
    {
        var rest = BattleManager.mainHero?.respawn;
        if (bar.Object.ActiveSelf != (rest != null)) Show(rest != null);
        if (rest == null) return;
        bar.value = rest.CooldownCurrent / rest.CooldownMax;
        if ((int)MathF.Round(Math.Max(0, before - KeepLeft) * 100) is var now && now != lost) alone.text = (lost = now) == 0 ? "" : Texts.Get("battle", "keep_alone", now);
        var left = (int)(Math.Max(0, rest.GetSecondsToRead()) * 10);
        if (left != tenths) bar.text = Texts.Get("common", "revive_in_x_s", U.FormatNumber((tenths = left) / 10f, RoundingType.NotRounding));
    }
}
