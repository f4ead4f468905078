namespace Lanternhold;

/// <summary>What helps research for thirty days, by the number of its pack.</summary>
public enum ResearchPack { Team = 1, EliteResearcher, AutoResearch }

/// <summary>The packs of research: one more team, research that takes less time, and teams that go on by themselves.</summary>
public static class BuildingResearchPackService
{
    const long length = 30 * TimeUtils.Day;

    public static readonly PackFamily Packs = new ResearchPacks();

    static PlayerBuildingResearchPack player => Player.Get<PlayerBuildingResearchPack>();

    /// <summary>Until when it helps; 0 for one that the player never had.</summary>
    public static long GetEndTime(ResearchPack pack) => pack switch
    {
        ResearchPack.Team => player.timePurchasePackTeam,
        ResearchPack.EliteResearcher => player.timePurchasePackEliteResearcher,
        _ => player.timePurchasePackAutoResearch,
    };

    public static bool IsActive(ResearchPack pack) => IsActive(pack, TimeService.GetCurrentTime());
    public static bool IsActive(ResearchPack pack, long now) => GetEndTime(pack) is > 0 and var end && end >= now;

    /// <summary>Offers it, and says how long it still helps.</summary>
    public static void Show(ResearchPack pack)
    {
        if (FeatureService.HasHandshakes || IsActive(pack)) UILoader.ShowModal(pack switch
        {
            ResearchPack.Team => ModalKey.ResearchPackTeam,
            ResearchPack.EliteResearcher => ModalKey.ResearchPackElite,
            _ => ModalKey.ResearchPackAuto,
        }).Forget();
        else UILoader.ShowNotificationWithIcon(BuildingResearchTreeService.AllBusy, "hourglass");
    }

    /// <summary>Thirty days from now on, or more of them.</summary>
    internal static void Purchase(ResearchPack pack)
    {
        var end = Math.Max(GetEndTime(pack), TimeService.GetCurrentTime()) + length;
        var changed = Player.Change<PlayerBuildingResearchPack>();
        switch (pack)
        {
            case ResearchPack.Team: changed.timePurchasePackTeam = end; break;
            case ResearchPack.EliteResearcher: changed.timePurchasePackEliteResearcher = end; break;
            case ResearchPack.AutoResearch: changed.timePurchasePackAutoResearch = end; break;
        }
        if (pack == ResearchPack.EliteResearcher) BuildingResearchTreeService.SetReduceTime();
        // who wants it wants it to begin; whether it may spend his gold he says himself
        if (pack == ResearchPack.AutoResearch) BuildingResearchTreeService.SetAuto(true, BuildingResearchTreeService.Unlock);
        else BuildingResearchTreeService.RefreshData();
    }
}

sealed class ResearchPacks() : PackFamily("building_research_pack", OfferType.BuildingResearchPack,
    () => PackFamilies.Load<PackConfig>("BuildingResearchPackCollection"), Player.Get<PlayerBuildingResearchPack>)
{
    /// <summary>Without a clock nobody knows when it would end.</summary>
    public override string? GetLock(PackTemplateConfig pack) => TimeService.IsKnown ? base.GetLock(pack) : Texts.Get("common", "one_moment");

    /// <summary>There is always one more: it helps for longer.</summary>
    protected override bool IsOwned(PackTemplateConfig pack) => false;

    protected override void OnPurchased(PackTemplateConfig pack) => BuildingResearchPackService.Purchase((ResearchPack)pack.id);
}

[Kept(DataPlayerType.PlayerBuildingResearchPack)]
public sealed class PlayerBuildingResearchPack : PlayerPackBase
{
    /// <summary>Until when each of them helps, in seconds.</summary>
    [Key("2")] public long timePurchasePackTeam;
    [Key("3")] public long timePurchasePackEliteResearcher;
    [Key("4")] public long timePurchasePackAutoResearch;
}
