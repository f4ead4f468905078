namespace Lanternhold;

/// <summary>Fishing holes beside the roads of the country: a minute at each, for points.</summary>
sealed class FishingHoles : Feature
{
    public override string Name => Texts.Get("home", "title_MiniGameFishing");

    public FishingHoles()
    {
        (Window, IsInCountry, News) = (ModalKey.MiniGameFishing, true, MiniGameCampainService.CountNews);
        Rest = static () => MiniGameCampainService.CountNews() - (MiniGameFishingService.CheckCanClaimRewardDaily() ? 1 : 0);
        (Pays, Collect) = (MiniGameFishingService.CheckCanClaimRewardDaily, static () => MiniGameFishingService.OnClickClaimRewardDaily());
        Reports = [SubjectType.MiniGameCount];
        Preview(static () => new FishingHoleProperty(7001));
    }
}

/// <summary>The holes where they are. Fish jump where there is something to win; who has won all of it can still fish there.</summary>
sealed class MiniGameCampainManager : HomeMapUnits
{
    public override IEnumerable<HomeMapUnit> GetUnits(SpawnPointContainer points) =>
        from hole in MiniGameCampainService.GetMiniGameSpawnPointConfig()
        select new HomeMapUnit(MiniGameCampainService.CheckClaimFullReward(hole.spawnPointId) ? "fishing-spot-done" : "fishing-spot", points.GetSpawnPoint(hole.spawnPointId),
            () => MiniGameCampainService.ShowMiniGame(hole.spawnPointId)) { Title = Texts.Get("home", $"title_{hole.miniGameType}"), Clip = "idle", Size = 1.25f, Light = 3, IsForGood = true };

    public override void OnHome() => MiniGameCampainService.AddMiniGameUnlock();
}

/// <summary>Somebody with a rod tells whoever has never fished where that is done.</summary>
sealed class FishingCaller : HomeMapUnits
{
    public override IEnumerable<HomeMapUnit> GetUnits(SpawnPointContainer points) => MiniGameCampainService.GetMiniGameSpawnPointConfig() is [var nearest, ..] && !MiniGameCampainService.HasWon
        ? [new("home-fisher", default, () => MiniGameCampainService.ShowMiniGame(nearest.spawnPointId)) { Calls = true, Title = Texts.Get("home", "fisher") }] : [];
}

public static partial class ModalKey
{
    public const string MiniGameFishing = "screen_mini_game_fishing", MiniGameFishingInfoPoint = "screen_mini_game_fishing_info_point";
}
