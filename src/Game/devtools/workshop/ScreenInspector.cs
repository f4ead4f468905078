namespace Lanternhold;

public static partial class ModalKey { public const string Inspector = "screen_inspector"; }

/// <summary>
/// Who is in the battle, what his stats are right now, who or what has changed them, and which effects are on him: the same objects that the battle
/// reckons with, twice a second.
/// </summary>
public sealed class ScreenInspector : ModalCommon
{
    const float beat = .5f;

    /// <summary>Those of a tab: the nearest to the hero first.</summary>
    static readonly (string Name, Func<IEnumerable<UnitBattleInterface?>> All)[] groups =
    [
        ("Hero", static () => [BattleManager.mainHero]), ("Friends", static () => BattleManager.allyList), ("Gloam", static () => BattleManager.enemyList),
        ("Buildings", static () => BuildingService.buildingDict.Values.Where(static building => building.IsBuilt)),
    ];

    [Field(Required = true)] public TabHelper tabs = null!;
    [Field(Required = true)] public Text who = null!, stats = null!, effects = null!;
    [Field(Required = true)] public Button next = null!, previous = null!;

    /// <summary>How near a press has to be to somebody.</summary>
    const float reach = 1.2f;

    /// <summary>Who was pressed.</summary>
    static UnitBattleInterface? asked;

    List<UnitBattleInterface> shown = [];
    int chosen;
    double shownAt;

    static ScreenInspector() => Host.AtEnd(static () => asked = null);

    /// <summary>While the workshop is open, a press with Control on anybody tells who he is.</summary>
    public static void OnPress(WorldPress press)
    {
        if (!press.IsTap || !Input.IsHeld(Key.Control) || BattleManager.mainHero == null) return;
        var place = Camera.ToWorld(press.Position);
        // his body, and not his feet
        float Away(UnitBattleInterface unit) => Vector2.Distance(unit.UnitTransform.Position + new Vector2(0, .5f), place);
        asked = groups.SelectMany(static group => group.All()).OfType<UnitBattleInterface>().Where(unit => Away(unit) < reach).MinBy(Away);
        if (asked != null) UILoader.ForceShowModal(ModalKey.Inspector).Forget("Who is who");
    }

    protected override void OnPrepareSet()
    {
        var first = asked == null ? 0 : Math.Max(0, Array.FindIndex(groups, static group => group.All().Contains(asked)));
        next.Clicked = () => Turn(1);
        previous.Clicked = () => Turn(-1);
        tabs.Load([.. groups.Select(static group => group.Name)], _ =>
        {
            // he stays the one who is looked at, wherever he goes
            var hero = BattleManager.mainHero?.UnitTransform.Position ?? default;
            shown = [.. groups[tabs.current].All().OfType<UnitBattleInterface>().OrderBy(unit => Vector2.DistanceSquared(unit.UnitTransform.Position, hero))];
            Turn((asked == null ? 0 : Math.Max(0, shown.IndexOf(asked))) - chosen);
            asked = null;
        }, first);
    }

    void Turn(int by)
    {
        chosen += by;
        UpdateView();
    }

    public override void OnFrame()
    {
        base.OnFrame();
        if (Time.UnscaledNow < shownAt + beat) return;
        shownAt = Time.UnscaledNow;
        UpdateView();
    }

    protected override void UpdateView()
    {
        shown.RemoveAll(static unit => !unit.Unit.Exists());
        if (shown.Count == 0) { (who.text, stats.text, effects.text) = ("There is nobody", "", ""); return; }
        var unit = shown[(chosen % shown.Count + shown.Count) % shown.Count];
        who.text = $"{NameOf(unit)} {unit.UnitId}\n{unit.CurrentHealth:0.#} of {unit.MaxHealth:0.#}";
        stats.text = string.Join('\n', (unit.Stats?.Stats ?? []).Where(static stat => stat.StatValue != 0).Select(stat => Line(unit, stat)));
        effects.text = EffectInGameService.GetAllEffect(unit) is { Count: > 0 } all ? string.Join('\n', all.Select(Line)) : "No effect is on him";
    }

    /// <summary>"Attack 36 = 30, +20 % Blacksmith"</summary>
    static string Line(UnitBattleInterface unit, RPGStat stat)
    {
        var changes = unit.Stats!.GetStatModifiers(stat.StatType).Where(static change => change.Value != 0)
            .Select(static change => $"{(change.Kind == RPGStatModType.BaseAdd ? $"{change.Value:+0.##;-0.##}" : $"{change.Value * 100:+0.#;-0.#} %")} {NameOf(change.Source)}");
        var line = $"{stat.StatType} {stat.StatValue:0.##}";
        return changes.Any() ? $"{line} = {stat.StatBaseValue:0.##}, {string.Join(", ", changes)}" : line;
    }

    /// <summary>"Slow -0.3 for 2 s, Frost Hat"</summary>
    static string Line(EffectBase effect)
    {
        var numbers = effect.GetEffectConfig();
        return $"{effect.type}{(numbers.value != 0 ? $" {numbers.value:0.##}" : "")}{(float.IsFinite(numbers.duration) && numbers.duration > 0 ? $" for {numbers.duration:0.#} s" : "")}, {NameOf(effect.GetSource())}";
    }

    static string NameOf(object? source) => source is ISource known ? known.GetLocalizeName() : source is UnitBattleInterface unit ? NameOf(unit) : source?.GetType().Name ?? "";
    static string NameOf(UnitBattleInterface unit) => Texts.Find("unit", $"unit_{unit.UnitId}") ?? Texts.Find("building", $"building_name_{unit.UnitId}") ?? "";
}
