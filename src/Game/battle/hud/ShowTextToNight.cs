namespace Lanternhold;

/// <summary>How long the fallen hero is still away.</summary>
public sealed class ShowTextToNight : BattleListener
{
    [Field(Required = true)] public Bar bar = null!;

    int tenths;

    public override void OnCreate()
    {
        bar.Object.SetActive(false);
        Hear(EventName.GamePlay.HeroDie, () => tenths = -1);
    }

    public override void OnFrame()
    {
        var rest = BattleManager.mainHero?.respawn;
        if (bar.Object.ActiveSelf != (rest != null)) bar.Object.SetActive(rest != null);
        if (rest == null) return;
        bar.value = rest.CooldownCurrent / rest.CooldownMax;
        var left = (int)(Math.Max(0, rest.GetTimeRemaining()) * 10);
        if (left != tenths) bar.text = Texts.Get("common", "revive_in_x_s", U.FormatNumber((tenths = left) / 10f, RoundingType.NotRounding));
    }
}
