using System.Text.RegularExpressions;

namespace Lanternhold;

public static partial class ModalKey { public const string ScreenAllSourceOwn = "screen_all_source_own"; }

/// <summary>Opens the list of all that works in this battle, as long as there is more than what the hero wears. It shows what came last, and how many of that kind there are.</summary>
public sealed class ButtonShowInfoAllSource : Component
{
    [Field(Required = true)] public Button btn = null!;
    [Field(Required = true)] public Image icon = null!;
    [Field(Required = true)] public Element many = null!;
    [Field(Required = true)] public Text count = null!;

    (ISource?, int) shown;

    public override void OnCreate()
    {
        btn.Clicked = static () => UILoader.ShowModal(ModalKey.ScreenAllSourceOwn).Forget("All that works in this battle");
        btn.Object.SetActive(false);
    }

    public override void OnFrame()
    {
        var latest = ModeService.IsShowBattleResult ? null : SourceService.GetLatest();
        // while a boss waits for the hero, a figure would be read as his
        var alike = latest == null || BossTrick.IsAnyWaiting ? 0 : SourceService.GetSourceListWithType(latest.SourceType).Count;
        if ((latest, alike) == shown) return;
        shown = (latest, alike);
        many.Object.SetActive(alike > 1);
        count.text = $"{alike}";
        btn.Object.SetActive(latest != null);
        if (latest != null) icon.picture = latest.GetIconPath();
    }
}

/// <summary>What makes this battle unlike others, while it waits.</summary>
public sealed class ScreenAllSourceOwn() : BattleList<AllSourceOwnView, IEnumerable<ISource>>("Prefabs/source_row")
{
    // a weapon strikes and has a skill, and a favor may be taken again
    protected override IReadOnlyList<IEnumerable<ISource>> All => [.. SourceService.GetSourceList().GroupBy(static one => (one.SourceType, one.GetIconPath(), one.GetLocalizeName()))];
    protected override void Show(AllSourceOwnView view, IEnumerable<ISource> same) => view.SetData(same);
}

public sealed partial class AllSourceOwnView : Panel
{
    [Field(Required = true)] public Panel frame = null!;
    [Field(Required = true)] public Image icon = null!;
    [Field(Required = true)] public Text title = null!, words = null!;

    /// <param name="same">All that have one name, such as a favor that was taken twice.</param>
    public void SetData(IEnumerable<ISource> same)
    {
        var source = same.MaxBy(static one => one.Rarity)!;
        frame.colours = IconView.FrameColours(source.Rarity);
        (icon.picture, title.text) = (source.GetIconPath(), source.GetLocalizeName());
        words.text = string.Join('\n', same.Select(static one => one.GetLocalizeDes()).GroupBy(static words => Figure().Replace(words, "#")).Select(static alike => Together([.. alike])));
    }

    [GeneratedRegex("<color=[^>]*>[^<]*</color>")] private static partial Regex Figure();

    /// <summary>Of sentences that differ in their figures alone one tells them all: "7 + 5 %".</summary>
    static string Together(string[] alike)
    {
        if (alike.Distinct().Count() == 1) return alike.Length > 1 ? $"{alike.Length} × {alike[0]}" : alike[0];
        var (figures, place) = (Array.ConvertAll(alike, static words => Figure().Matches(words)), 0);
        return Figure().Replace(alike[0], same =>
        {
            var all = Array.ConvertAll(figures, found => found[place].Value);
            place++;
            return Array.TrueForAll(all, one => one == same.Value) ? same.Value : string.Join(" + ", all);
        });
    }
}
