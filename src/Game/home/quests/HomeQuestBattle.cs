/*
 * Puts noisy guests on the home map and lets the player settle each one without a battle. A place
 * in the map data becomes a unit only while its quest is unfinished and has a config; pressing it
 * opens the confirm window. The button there closes the window, then hands the quest to
 * HomeQuestService, which records it, pays the rewards and emits UpdateUnits; from then on
 * GetUnits leaves that guest out.
 */
namespace Lanternhold;

[Content("Collection/home_map/home_quest_battle_config")]
public sealed class HomeQuestBattleCollection { public HomeQuestBattleConfig[] dataGroups = []; }

/// <summary>Somebody of the Gloam makes a noise in broad daylight. His nights are only told of: nobody fights them.</summary>
public sealed class HomeQuestBattleConfig : HomeQuestConfig
{
    public int themeId, mapId;
    public SpawnDataConfig[] spawnDataConfigArr = [];

    protected override string Key => $"battle_{questId}";
    /// <summary>
    /// The first enemy of the first spawn entry stands for the whole quest. With no entry or no
    /// enemy it is 0, and the window asks for the picture unit_0.
    /// </summary>
    public int EnemyId => spawnDataConfigArr.FirstOrDefault()?.enemies.FirstOrDefault()?.enemyId ?? 0;
}

/// <summary>Those who make a noise.</summary>
sealed class HomeQuestBattleUnits : HomeMapUnits
{
    public override IEnumerable<HomeMapUnit> GetUnits(SpawnPointContainer points) =>
        from place in Assets.Load<HomeMapData>()!.battleQuests
        where !HomeQuestService.IsQuestFinished(place.questId)
        let quest = Array.Find(Assets.Load<HomeQuestBattleCollection>()?.dataGroups ?? [], quest => quest.questId == place.questId)
        where quest != null
        select new HomeMapUnit(place.look, place.at, () => UILoader.ShowModal(ModalKey.ScreenHomeQuestBattleConfirm, new ScreenHomeQuestBattleConfirmProperty(quest)).Forget()) { Sleeps = true };
}

public sealed record ScreenHomeQuestBattleConfirmProperty(HomeQuestBattleConfig quest) : IModalProperty;

/// <summary>Somebody has to go to bed.</summary>
public sealed class ScreenHomeQuestBattleConfirm : ModalGeneric<ScreenHomeQuestBattleConfirmProperty>
{
    [Field(Required = true)] public Text title = null!, textDes = null!;
    [Field(Required = true)] public Image imageEnemyIcon = null!;
    [Field(Required = true)] public RewardsView rewardsView = null!;
    [Field(Required = true)] public Button buttonFight = null!;

    protected override void OnPrepareSet() => buttonFight.Clicked = () => Fight().Forget("A fight in the country");

    protected override void OnPropertySet()
    {
        var quest = Property.quest;
        (title.text, textDes.text, imageEnemyIcon.picture) = (quest.Name, quest.Words, $"Graphics/IconEnemy/unit_{quest.EnemyId}");
        rewardsView.InitOrUpdateView(quest.GetRewards());
    }

    async Task Fight()
    {
        if (Leaves) return;
        // The window is popped before the quest is finished, so the toast with the rewards is not
        // asked for while it is still closing.
        await OnPressPop();
        HomeQuestService.FinishQuest(Property.quest);
    }
}
