namespace Lanternhold;

/// <summary>What the player sees between two battles: the keep at dusk, and all ways that lead from it.</summary>
public sealed class ScreenMainMenu : ScreenCommon
{
    [Field(Required = true)] public Text stage = null!;
    [Field(Required = true)] public Bar lit = null!;
    [Field(Required = true)] public Button battle = null!, settings = null!;

    protected override void OnPrepareSet()
    {
        battle.Clicked += Battle;
        settings.Clicked += () => UILoader.ShowModal(ModalKey.Setting).Forget();
    }

    public override void OnEnable()
    {
        base.OnEnable();
        var next = ModeService.ModeGamePlay.CurrentStage;
        stage.text = string.Format(Texts.Get("home", "stage"), FeatureDoor.StageName(next), Texts.Get("map", $"map_name_{next / 1000 % 100}"));
        var stages = Assets.Load<WorldMapCollection>(PathUtils.worldMapConfig)!.dataGroups;
        var passed = stages.Count(map => map.stageId < next);
        (lit.value, lit.text) = ((float)passed / stages.Length, string.Format(Texts.Get("home", "lit"), passed, stages.Length));
        battle.price = $"{MoneyService.GetCampaignStamina()}";
    }

    /// <summary>The window before a battle shows who comes; it takes the Oil.</summary>
    static void Battle()
    {
        if (UILoader.CanOpen(ModalKey.PreBattle)) { UILoader.ShowModal(ModalKey.PreBattle).Forget(); return; }
        if (!MoneyService.IsEnoughMoney(MoneyType.Stamina, MoneyService.GetCampaignStamina(), showPopup: true)) return;
        MoneyService.SubOne(MoneyType.Stamina, MoneyService.GetCampaignStamina());
        ModeService.SetModeGamePlay(ModeType.Campaign);
        SceneLoadAsync.LoadAndShowLoading(SceneConstant.BattleHome).Forget("The way into the battle");
    }
}
