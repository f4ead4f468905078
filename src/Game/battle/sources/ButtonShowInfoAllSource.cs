namespace Lanternhold;

public static partial class ModalKey { public const string ScreenAllSourceOwn = "screen_all_source_own"; }

/// <summary>Opens the list of all that works in this battle, as long as there is more than what the hero wears. It shows what came last.</summary>
public sealed class ButtonShowInfoAllSource : Component
{
    [Field(Required = true)] public Button btn = null!;
    [Field(Required = true)] public Image icon = null!;

    ISource? shown;

    public override void OnCreate()
    {
        btn.Clicked = static () => UILoader.ShowModal(ModalKey.ScreenAllSourceOwn).Forget("All that works in this battle");
        btn.Object.SetActive(false);
    }

    public override void OnFrame()
    {
        var latest = ModeService.IsShowBattleResult ? null : SourceService.GetLatest();
        if (latest == shown) return;
        shown = latest;
        btn.Object.SetActive(latest != null);
        if (latest != null) icon.picture = latest.GetIconPath();
    }
}

/// <summary>What makes this battle unlike others, while it waits.</summary>
public sealed class ScreenAllSourceOwn() : BattleList<AllSourceOwnView, ISource>("Prefabs/source_row")
{
    protected override IReadOnlyList<ISource> All => SourceService.GetSourceList();
    protected override void Show(AllSourceOwnView view, ISource one) => view.SetData(one);
}

public sealed class AllSourceOwnView : Panel
{
    [Field(Required = true)] public Panel frame = null!;
    [Field(Required = true)] public Image icon = null!;
    [Field(Required = true)] public Text title = null!, words = null!;

    public void SetData(ISource source)
    {
        frame.colours = IconView.FrameColours(source.Rarity);
        (icon.picture, title.text, words.text) = (source.GetIconPath(), source.GetLocalizeName(), source.GetLocalizeDes());
    }
}
