namespace Lanternhold;

/// <summary>What the player sees between two battles: the country around the keep, and all ways that lead from it.</summary>
public sealed class ScreenMainMenu : ScreenCommon
{
    [Field(Required = true)] public Text player = null!, stage = null!, ahead = null!;
    [Field(Required = true)] public Bar lit = null!;
    [Field(Required = true)] public Portrait face = null!;
    [Field(Required = true)] public Button battle = null!, settings = null!, me = null!;

    protected override void OnPrepareSet()
    {
        battle.Clicked += () => Fight().Forget("The way into the battle");
        // his own face leads where the hero's door leads, also while that is locked
        me.Clicked += static () => Scenes.FindAll<FeatureDoor>().Find(static door => door.screenKey == ModalKey.ItemInventory)?.Press();
        settings.Clicked += () => UILoader.ShowModal(ModalKey.Setting).Forget();
        UpdateOn(EventName.Ui.PopModalHomeCheck, EventName.Resources.UpdateResource, EventName.Login.Changed);
    }

    /// <summary>One that was left in the middle.</summary>
    static Feature? Waiting => Features.All.Find(static feature => feature.LeftOff?.Invoke() != null);

    static async Task Fight()
    {
        if (Waiting == null || !await Waiting.GoOn()) await UILoader.ShowModal(ModalKey.PreBattle);
    }

    public override void OnEnable()
    {
        base.OnEnable();
        UpdateView();
    }

    protected override void UpdateView()
    {
        face.rig = ItemService.GetHero();
        player.text = U.Plain(LoginActionWrapper.GetUserName());
        var waiting = Waiting;
        stage.text = waiting?.LeftOff!() ?? WorldMapService.GetFullLocalize(WorldMapService.stagePlaying);
        ahead.text = FeatureService.GetAhead();
        ahead.Object.Parent!.SetActive(ahead.text != "");
        // those of the hour that it is in the country
        var lamps = WorldMapService.GetStageIdList(WorldMapService.GetDifficulty(WorldMapService.stagePlaying), isCheckLimit: true, WorldMapService.WorldId(WorldMapService.stagePlaying));
        var (passed, all) = (lamps.Count(WorldMapService.IsPassed), lamps.Count);
        (lit.value, lit.text) = ((float)passed / all, Texts.Get("home", "lit", passed, all));
        (battle.text, battle.price) = waiting != null ? (Texts.Get("common", "go_on"), "") : (Texts.Get("home", "battle"), WorldMapService.GetPrice(WorldMapService.stagePlaying));
    }
}
