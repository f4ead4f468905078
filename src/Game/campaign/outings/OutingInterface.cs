namespace Lanternhold;

/// <summary>
/// What battles outside of the campaign have in common: their stage lies on one of its maps, the level of all who come follows from one, and the way there
/// is paid for in the step in which the battle begins.
/// </summary>
public abstract class OutingInterface : IModeGamePlay
{
    readonly OutingStage stage;

    /// <param name="level">Of all who come.</param>
    protected OutingInterface(OutingStage stage, int level)
    {
        this.stage = stage;
        foreach (var entry in stage.dataRounds.SelectMany(static round => round.enemies)) entry.enemyLevel = (int)(level * (entry.timesLevel ?? 1));
    }

    public override IMapConfig GetCurrentWorldMapConfig() => stage;
    public override int GetMaxWave() => stage.dataRounds.Length;
    public override void AddSilverGame() => EconomyInGameService.AddCoin(stage.silverStart);

    public override async Task InitMap()
    {
        EventGamePlayManager.Emit(EventName.GamePlay.InitGamePlay);
        await StageMap.Load(stage);
    }

    public override void InitPrivateService()
    {
        if (!ResumeCampaignService.IsResumed) BattleDay.At(Beginning.Buildings, TellTwist);
        Introductions.Begin();
    }

    void TellTwist() { if (Names.GetTwist() is { Length: > 0 } twist) UILoader.ShowNotification(U.Plain(twist)); }

    /// <summary>Pays and begins a battle of the mode; nothing happens while another one begins, nor for whoever can't pay and is told so.</summary>
    /// <param name="pay">What else belongs to the price, in the same step.</param>
    protected static async Task Begin(ModeType mode, Resource? price, string source, Action? pay = null)
    {
        if (isStarting) return;
        isStarting = true;
        try
        {
            // it would take the place of one that waits; whoever is in that battle wants it anew
            if (ModeService.Create(mode).Rules.IsKept && !(ModeService.ModeType == mode && ResumeCampaignService.IsThis) && ResumeCampaignService.Ask(mode)) return;
            if (price is { number: > 0 } && !MoneyService.Pay(price, source, source)) return;
            pay?.Invoke();
            ModeService.SetModeGamePlay(mode);
            if (ModeService.ModeGamePlay.Rules.IsKept) ResumeCampaignService.Reserve(mode, ModeService.CurrentStage);
            await SceneLoadAsync.LoadAndShowLoading(ModeService.ModeGamePlay.Scene);
        }
        finally { isStarting = false; }
    }

    static bool isStarting;
    static OutingInterface() => Host.AtEnd(() => isStarting = false);
}

/// <summary>How battles outside of the campaign are played, as far as they are alike.</summary>
public class OutingRules(int level) : ModeRules
{
    public override ModeCondition[] Without => [ModeCondition.ShowBtnSurrenderInPause, ModeCondition.ShowBtnGoNightGuildBoss];
    public override int GetEnemyLevelMax(int stage) => level;
}
