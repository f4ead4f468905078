namespace Lanternhold;

/// <summary>
/// What runs during a battle, in the order in which it begins and ends. A service that comes to the game adds a line to each list.
/// One that fails is logged; the battle goes on without it.
/// </summary>
static class BattleServices
{
    static readonly Action[] first =
    [
        BuildingService.Init,
        BattleManager.Init,
        LastingBonuses.Begin,
        FirstNight.Begin,
        EconomyInGameService.Init,
        CharacterService.Init,
        BuildingResearchInGameService.InitBuildingResearch,
        PlayerDeeds.BeginBattle,
    ];

    /// <summary>One step later, when the scene's objects have started.</summary>
    static readonly Action[] then =
    [
        StatisticInGameService.Init,
        EffectInGameService.InitEffect,
        WeaponServiceInGame.InitWeapon,
        CardsInGame.InitAllCardActive,
    ];

    static readonly Action[] end =
    [
        CardsInGame.RemoveCards,
        WeaponServiceInGame.RemoveWeapon,
        CharacterService.OnDestroy,
        EffectInGameService.RemoveEffect,
        EconomyInGameService.Destroy,
        TraitService.Destroy,
        BuildingService.Destroy,
        BuildingResearchInGameService.RemoveBuildingResearch,
        LastingBonuses.End,
        BattleManager.Destroy,
        SourceService.OnDestroy,
        StatisticInGameService.Destroy,
        PlayerDeeds.EndBattle,
    ];

    public static void Begin() => Run(first, "begin");
    public static void BeginRest() => Run(then, "begin");
    public static void End() => Run(end, "end");

    static void Run(Action[] services, string what)
    {
        foreach (var service in services)
            try { service(); }
            catch (Exception cause) { Log.Error($"{service.Method.DeclaringType!.Name} could not {what}", cause); }
    }
}
