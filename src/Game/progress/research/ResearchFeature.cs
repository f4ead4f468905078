namespace Lanternhold;

sealed class ResearchFeature : Feature
{
    public ResearchFeature() : base(FeatureType.BuildingResearch)
    {
        (Window, News) = (ModalKey.BuildingResearch, BuildingResearchTreeService.CountReady);
        Ways = [new(QuestGoToType.Research)];
        Preview(() => new ScreenTroopPopupInfoProperty(21002));
        Door = new(HomeSide.Home, "book", "home", "research");
        (Help, Idle, CallsEachDay, IsForGrowth) = (static () => Suggested is { } node ? GetHelp(node) : null, GetIdle, true, true);
        CanGrow = static () => BuildingResearchTreeService.Trees.SelectMany(static tree => tree.Nodes.Where(node => tree.GetNodeViewStatus(node) == NodeViewStatus.AbleUnlock))
            .Select(static node => new Growth(node.GetNameLocalize(), BuildingResearchTreeService.GetCostRequire(node).Select(static cost => cost.GetResource())));
        Overnight = static () => BuildingResearchTreeService.TakeOvernight() is { Steps: > 0 } work ? new(Texts.Get("building_research", "overnight", work.Steps, U.FormatAmount(work.Gold)),
            static () => BuildingResearchTreeService.IsAuto(BuildingResearchTreeService.Upgrade), static isOn => BuildingResearchTreeService.SetAuto(isOn, BuildingResearchTreeService.Upgrade)) : null;
    }

    /// <summary>So many seconds pass until the next battle is in earnest: what is found out by then helps him.</summary>
    const long soon = 120;

    /// <summary>The line that grows most, if that is found out in time.</summary>
    public static BuildingResearchConfig? Suggested => !TimeService.IsKnown || BuildingResearchTreeService.GetAvailableTeamId() < 0 ? null : BuildingResearchTreeService.Upgrade.Nodes
        .Where(static node => BuildingResearchTreeService.IsReady(node) && BuildingResearchTreeService.GetTimeRequire(node) <= soon).MaxBy(static node => GetHelp(node).Worth);

    static QuickHelp GetHelp(BuildingResearchConfig node) => new(node.GetIcon(), node.GetNameLocalize(), GetWords(node), Texts.Get("building_research", "start"), () => BuildingResearchTreeService.StartResearch(node),
        BuildingResearchTreeService.GetCostRequire(node)[0].GetResource(), Grows(node));

    /// <summary>All teams that stand about and do not go on by themselves, with one press. Of what it costs, gold is what the player might miss.</summary>
    static QuickHelp? GetIdle()
    {
        if (BuildingResearchTreeService.IsDue) BuildingResearchTreeService.RefreshData();
        if (!TimeService.IsKnown || BuildingResearchTreeService.GetIdleWork() is not { Count: > 0 } work) return null;
        var price = work.SelectMany(BuildingResearchTreeService.GetCostRequire).GroupBy(static cost => cost.costId).MinBy(static costs => costs.Key);
        string Name(Func<BuildingResearchConfig, string> call) => string.Join(", ", work.Select(call));
        return new("book", Name(ResearchTexts.GetNameLocalize), Name(ResearchTexts.GetNameWithGain), Texts.Get("building_research", "idle_teams"), () => { foreach (var node in work) BuildingResearchTreeService.StartResearch(node); },
            price == null ? null : new((MoneyType)price.Key, price.Sum(static cost => cost.costNumber)));
    }

    /// <summary>How strong one of them is now, and then.</summary>
    static string GetWords(BuildingResearchConfig node) => BuildingResearchStatViewService.GetGrowth(node) is var (now, then)
        ? $"{Texts.Get("stats", $"stat_{(int)node.line!.statType}")}: {U.Change(U.FormatStrength(now), U.FormatStrength(then))}" : node.GetDesLocalize();

    /// <summary>More damage is felt in every night, more health only in a bad one.</summary>
    static float Grows(BuildingResearchConfig node) => node.Stats!.nodeStatConfig[0].value / (1 + node.Before) * (node.line?.statType == RPGStatType.Health ? .5f : 1);

    public override void AtHome(SceneObject home) => home.Add<BuildingResearchCheck>();
}

sealed class ResearchMoney : FeatureMoney
{
    public ResearchMoney() : base(FeatureType.BuildingResearch) =>
        Owned = [MoneyType.BenefitResearchTeamNumber, MoneyType.BenefitResearchTimeReduce, MoneyType.BenefitResearchAutoResearch];
}
