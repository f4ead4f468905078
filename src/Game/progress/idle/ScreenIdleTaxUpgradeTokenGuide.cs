namespace Lanternhold;

/// <summary>Tells who lacks Rent Stamps how many, and leads to the next stage that has some.</summary>
public sealed class ScreenIdleTaxUpgradeTokenGuide : ModalCommon
{
    [Field(Required = true)] public Text textNotEnough = null!, textPassStage = null!;
    [Field(Required = true)] public Image imgStage = null!;
    [Field(Required = true)] public Button buttonGoToStage = null!;

    protected override void OnPrepareSet()
    {
        var price = IdleRewardService.GetUpgradeCostRequire() ?? new Resource(MoneyType.IdleTaxUpgradeToken, 1);
        var missing = Math.Max(1, (int)MathF.Ceiling(price.number - MoneyService.GetMoney(MoneyType.IdleTaxUpgradeToken).number));
        textNotEnough.text = Texts.Get("common", "not_enough_money_with_param", missing, price.GetNameLocalize());
        var target = IdleRewardService.GetStageIdHasUpgradeToken();
        textPassStage.text = target is { } stage ? Texts.Get("idle", "stamps", WorldMapService.GetFullLocalize(stage)) : Texts.Get("idle", "stamps_errands");
        if (target is { } marked)
            imgStage.picture = $"Graphics/IconFlagMap/flag_diff_{(WorldMapService.GetWorldMapConfigWithStageId(marked).HasBoss ? "boss_" : "")}{(int)WorldMapService.GetDifficulty(marked)}";
        buttonGoToStage.Clicked = () =>
        {
            UILoader.RemoveAllModals();
            if (target is { } next) ScreenPreBattle.Look(WorldMapService.StageDifficultyOriginId(next), WorldMapService.GetDifficulty(next));
            else UILoader.ShowModal(ModalKey.Quest).Forget("The way to Rent Stamps");
        };
    }
}
