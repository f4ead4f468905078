namespace Lanternhold;

/// <summary>The castle fell: what the player keeps, and where to grow stronger.</summary>
public sealed class ScreenLose : BattleResult
{
    [Field] public Text? waveText;

    protected override string TitleKey => "defeat_title";

    protected override bool Grant()
    {
        ModeService.SetStagePlayingAfterLost(currentStage);
        waveText?.text = string.Format(Texts.Get("common", "defeat_waves"), currentWave, ModeService.GetMaxWave());
        var kept = ModeService.GetWaveLoseBonusReward(currentStage, currentWave).Select(Raised).ToList();
        foreach (var reward in Remember(Receive(kept))) Show(reward);
        rewardsFrame.Object.SetActive(kept.Count > 0);
        return kept.Count > 0;
    }
}
