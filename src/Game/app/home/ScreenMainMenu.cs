namespace Lanternhold;

/// <summary>What the player sees between two battles: the country around the keep, and all ways that lead from it.</summary>
public sealed class ScreenMainMenu : ScreenCommon
{
    [Field(Required = true)] public Text stage = null!;
    [Field(Required = true)] public Bar lit = null!;
    [Field(Required = true)] public Portrait face = null!;
    [Field(Required = true)] public Button battle = null!, settings = null!;

    protected override void OnPrepareSet()
    {
        battle.Clicked += () => UILoader.ShowModal(ModalKey.PreBattle).Forget();
        settings.Clicked += () => UILoader.ShowModal(ModalKey.Setting).Forget();
        UpdateOn(EventName.Ui.PopModalHomeCheck, EventName.Resources.UpdateResource);
    }

    public override void OnEnable()
    {
        base.OnEnable();
        UpdateView();
    }

    protected override void UpdateView()
    {
        face.rig = ItemService.GetHero();
        stage.text = WorldMapService.GetFullLocalize(WorldMapService.stagePlaying);
        var (passed, all) = WorldMapService.GetWorldPassed(WorldMapService.WorldId(WorldMapService.stagePlaying));
        (lit.value, lit.text) = ((float)passed / all, Texts.Get("home", "lit", passed, all));
        battle.price = WorldMapService.GetPrice(WorldMapService.stagePlaying);
    }
}
