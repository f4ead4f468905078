namespace Lanternhold;

/// <summary>
/// Somebody at home who has won three maps, knows every door and is short of nothing: <c>LANTERNHOLD_HOME=/tmp/rich ./play --scene Veteran --date 2026-10-20</c>
/// What he does is saved, so give him a home of his own.
/// </summary>
public static class Veteran
{
    const int stages = 15;
    const float plenty = 5000;

    static readonly MoneyType[] others = [MoneyType.Gold, MoneyType.Gem, MoneyType.Stamina, MoneyType.GoldenItemKey, MoneyType.GoldenCardKey, MoneyType.ResearchPoint, MoneyType.CandyCone, MoneyType.ChristmasSocks];

    [Scene("Veteran", IsKept = true)]
    static void Begin()
    {
        DataPlayer.InitNew();
        TimeService.Ask().Forget();
        Player.Get<PlayerTime>().SetLastTimeOnline(TimeService.GetCurrentTime());
        Player.Get<PlayerTime>().SetFirstTimeOnline(TimeService.GetCurrentTime());
        foreach (var stage in WorldMapService.GetStageIdList(Difficulty.Easy, isCheckLimit: false).Take(stages)) WorldMapService.SetStagePlayingAfterWinning(stage);
        Workshop.OpenAll();
        foreach (var money in others.Concat(FeatureMoney.All.SelectMany(feature => feature.Things))) MoneyService.SetOne(money, plenty);
        BackKeyManager.Start();
        Scenes.Load(SceneConstant.HomeScene).Forget("Coming home");
    }
}
