namespace Lanternhold;

// The ways into a battle. All of them pay first, and none can begin while another one does.
public static partial class WorldMapService
{
    /// <summary>A battle has been paid for, and its scene is on its way.</summary>
    public static bool IsStarting { get; private set; }

    static WorldMapService() => Host.AtEnd(() => IsStarting = false);

    /// <summary>Pays and begins a battle. Whoever cannot pay is told what is missing, and nothing else happens.</summary>
    /// <param name="source">Names what was paid for.</param>
    /// <param name="rate">How many times the price is paid, for as many times the rewards.</param>
    public static async Task Battle(int stage, Resource? require, string source = "battle", int rate = 1)
    {
        if (IsStarting) return;
        IsStarting = true;
        try
        {
            if (require is { number: > 0 })
            {
                if (!MoneyService.IsEnoughMoney(require, showPopup: true))
                {
                    if (FeatureService.IsUnlockFeature(FeatureType.Shop)) UILoader.ShowModal(ModalKey.OfferStaminaPack).Forget();
                    return;
                }
                MoneyService.SubOne(require, source, $"stage_{stage}");
            }
            Choose(stage, rate, require?.number ?? 0);
            if (rate > 1) PlayerStaminaX3Service.Use();
            await SceneLoadAsync.LoadAndShowLoading(SceneConstant.BattleHome);
        }
        finally { IsStarting = false; }
    }

    /// <summary>The next battle will be that one. It takes the place of one that was saved; whoever could not pay keeps that one.</summary>
    public static void Choose(int stage, int rate = 1, float paid = 0)
    {
        ResumeCampaignService.Reserve(ModeType.Campaign, stage, rate, paid);
        SetStagePlaying(stage);
        ModeService.SetModeGamePlay(new CampaignInterface(stage));
        ModeService.AddModeRequireRate(rate);
    }
}
