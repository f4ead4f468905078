namespace Lanternhold;

public static partial class ModalKey { public const string Inspector = "screen_inspector"; }

/// <summary>
/// Who is in the battle, what his stats are right now, and who or what has changed them: the same objects that the battle reckons with, twice a second.
/// </summary>
public sealed class ScreenInspector : ModalCommon
{
    const float beat = .5f;

    [Field(Required = true)] public Text who = null!, stats = null!;
    [Field(Required = true)] public Button next = null!, previous = null!;

    int chosen;
    double shown;

    static List<UnitBattleInterface> Everybody =>
        [.. ((UnitBattleInterface?[])[BattleManager.mainHero, BattleManager.mainBuilding]).OfType<UnitBattleInterface>(), .. BattleManager.allyList, .. BattleManager.enemyList];

    protected override void OnPrepareSet()
    {
        next.Clicked = () => Turn(1);
        previous.Clicked = () => Turn(-1);
        Turn(0);
    }

    void Turn(int by)
    {
        chosen += by;
        UpdateView();
    }

    public override void OnFrame()
    {
        base.OnFrame();
        if (Time.UnscaledNow < shown + beat) return;
        shown = Time.UnscaledNow;
        UpdateView();
    }

    protected override void UpdateView()
    {
        var all = Everybody;
        if (all.Count == 0) { (who.text, stats.text) = ("There is no battle", ""); return; }
        var unit = all[((chosen % all.Count) + all.Count) % all.Count];
        who.text = $"{unit.UnitId}: {unit.CurrentHealth:0.#} of {unit.MaxHealth:0.#}";
        stats.text = string.Join('\n', (unit.Stats?.Stats ?? []).Where(static stat => stat.StatValue != 0).Select(stat => Line(unit, stat)));
    }

    /// <summary>"Attack 36 = 30, +20 % Blacksmith"</summary>
    static string Line(UnitBattleInterface unit, RPGStat stat)
    {
        var changes = unit.Stats!.GetStatModifiers(stat.StatType).Where(static change => change.Value != 0)
            .Select(static change => $"{(change.Kind == RPGStatModType.BaseAdd ? $"{change.Value:+0.##;-0.##}" : $"{change.Value * 100:+0.#;-0.#} %")} {NameOf(change.Source)}");
        var line = $"{stat.StatType} {stat.StatValue:0.##}";
        return changes.Any() ? $"{line} = {stat.StatBaseValue:0.##}, {string.Join(", ", changes)}" : line;
    }

    static string NameOf(object? source) => source is ISource known ? known.GetLocalizeName() : source?.GetType().Name ?? "";
}
