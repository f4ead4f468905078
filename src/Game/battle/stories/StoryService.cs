namespace Lanternhold;

/// <summary>What the stranger offers: at most two free things, and one for a film.</summary>
public sealed record StoryPrepare(int theme, int group, int classId, List<StoryOption> storyList);

/// <summary>
/// On one day of some battles somebody stands beside the road. Whoever rides to him gets one of the things that he has, and it works until the
/// battle ends. What was taken is saved with the next day, as all that is built is.
/// </summary>
public static class StoryService
{
    const int freeThings = 2, adsRoll = 1, gemRoll = 2, gemPrice = 10;

    static RoadsideData battle = new();
    static Stranger? stranger;

    /// <summary>At work in this battle.</summary>
    public static StoryBase? Story { get; private set; }

    /// <summary>What lies before the player, as long as nothing was taken.</summary>
    public static StoryPrepare? CurrentStoryPrepare { get; private set; }

    public static readonly OtherCards OtherCards = new("story", Roll);

    /// <summary>Where he stands, or stood: what he leaves comes from there.</summary>
    public static Vector2 Place => Roadside.Corner(battle.day);

    static StoryService() => Host.AtEnd(Remove);

    internal sealed class Service() : BattleService(Init, Remove);

    static void Init()
    {
        Remove();
        if (!ModeService.CanShowStory()) return;
        if (ResumeCampaignService.IsResumed) battle = Json.Clone(Player.Get<PlayerRoadside>().battles.GetValueOrDefault(ModeService.ModeType) ?? new());
        else Save();
        BattleDay.At(Beginning.Buildings, Begin);
    }

    /// <summary>All stands as it was saved. What the story gives each morning is part of that, so it begins with the next one.</summary>
    static void Begin()
    {
        if (battle.taken != StoryType.None && Find(battle) is { } option) Start(option, isNew: false);
        BattleDay.At(Morning.Texts, NewDay);
        BattleDay.At(Morning.Save, Save);
        EventGamePlayManager.Listen(EventName.GamePlay.FinishDay, Leave);
        if (battle.day > 0 && battle.day == ModeService.CurrentWave) Come();
    }

    static void Save() => Player.Change<PlayerRoadside>().battles[ModeService.ModeType] = Json.Clone(battle);

    /// <summary>Ends what is at work.</summary>
    public static void Remove()
    {
        Story?.Remove();
        (Story, CurrentStoryPrepare, stranger, battle) = (null, null, null, new());
    }

    // ---- he comes and goes

    /// <summary>Not on the first day, when there is nothing to change yet, nor on the last, when it is too late.</summary>
    static void NewDay()
    {
        if (battle.day == 0 && ModeService.GetCurrentWorldMapConfig() is { } map && ModeService.CurrentWave < map.GetMaxWave() && Rng.Game.Chance(map.RateShowNpc)) Come();
    }

    /// <summary>Somebody comes, today.</summary>
    public static void Come()
    {
        if (stranger.Exists() || Story != null) return;
        battle.day = ModeService.CurrentWave;
        CurrentStoryPrepare = GetStoryPrepare(battle.scene);
        if (CurrentStoryPrepare == null) return;
        battle.scene = CurrentStoryPrepare.classId;
        OtherCards.Begin(adsRoll, gemRoll, gemPrice);
        stranger = Assets.Load<Template>("GamePlay/Story/stranger")?.Create().Get<Stranger>();
        stranger?.Object.Position = Place;
    }

    static void Leave()
    {
        if (stranger.Exists()) stranger.Leave(isDone: false);
        (stranger, CurrentStoryPrepare) = (null, null);
    }

    // ---- what he has

    static StorySubContainer[] Classes(int theme) => [.. Groups(theme).SelectMany(group => group.classList)];

    /// <summary>With the scenes in which everything is of use.</summary>
    static StoryConfigContainer[] Groups(int theme) => [.. Array.Find(Assets.Load<StoryCollection>()!.dataGroups, land => land.theme == theme)?.storyConfigs
        .Select(static group => new StoryConfigContainer { group = group.group, groupWeight = group.groupWeight, classList = Array.FindAll(group.classList, IsOfUse) })
        .Where(static group => group.classList.Length > 0) ?? []];

    static bool IsOfUse(StorySubContainer told) => Array.TrueForAll(told.storySubConfigs, static slot => IsOfUse(slot.storyType));
    static bool IsOfUse(StoryType type) => StoryFactory.Get(type)?.IsOfUse == true;
    static StorySubVersionConfig? Version(StoryType type, int version) =>
        Assets.Load<StoryVersionCollection>()!.dataGroups.Where(story => story.storyType == type).SelectMany(story => story.storyConfigs).FirstOrDefault(row => row.version == version);

    public static StorySubSubConfig[] GetStorySubSubConfig(StoryType type, int version) => Version(type, version)?.storyConfigs ?? [];
    public static int GetRarityStorySubSubConfig(StoryType type, int version) => Version(type, version)?.rarity ?? 0;

    static StoryOption? Find(RoadsideData saved) => Array.Find(GetStorySubSubConfig(saved.taken, saved.version), row => row.storyPick == saved.pick) is { } row
        ? new(saved.taken, saved.version, 0, row) : null;

    /// <summary>Unpacks something, for the stage's land; the same scene again when a saved day goes on.</summary>
    public static StoryPrepare? GetStoryPrepare(int scene = 0)
    {
        if (ModeService.GetCurrentWorldMapConfig()?.Theme is not { } theme || Groups(theme) is not { Length: > 0 } groups) return null;
        var group = Array.Find(groups, group => Array.Exists(group.classList, known => known.classId == scene)) ?? Draw(groups, static group => group.groupWeight);
        var told = Array.Find(group.classList, known => known.classId == scene) ?? Draw(group.classList, static known => known.classWeight);

        // one of each story
        var free = told.Options(PickStoryType.Free).GroupBy(option => option.Type).Select(static same => Rng.Game.Pick([.. same])).ToList();
        var offered = free.Count <= freeThings ? free : [];
        while (offered.Count < Math.Min(freeThings, free.Count))
        {
            var next = Draw(free, static option => option.Weight);
            offered.Add(next);
            free.Remove(next);
        }
        var floor = offered.Select(static option => option.Rarity).DefaultIfEmpty().Max();
        // more of a free thing would leave nothing to choose: what he has for a film comes from the other scenes of the land
        var films = WaysToPay.Has(PurchaseType.Ads) ? Classes(theme).SelectMany(static known => known.Options(PickStoryType.Ads))
            .Where(option => option.Rarity >= floor && !offered.Exists(other => other.Type == option.Type)).ToList() : [];
        if (films.Count > 0) offered.Add(Draw(films, static option => option.Weight));
        return offered.Count == 0 ? null : new(theme, group.group, told.classId, offered);
    }

    static T Draw<T>(IReadOnlyList<T> all, Func<T, float> weight) => all[U.GachaIndex([.. all.Select(weight)]).Index];

    /// <summary>Somebody stops. What he has built since that one came may have left nothing to do for what is in the suitcase.</summary>
    public static void Open()
    {
        if (CurrentStoryPrepare?.storyList.TrueForAll(static option => IsOfUse(option.Type)) == false) Roll();
    }

    /// <summary>He unpacks something else.</summary>
    static void Roll()
    {
        if (CurrentStoryPrepare == null) return;
        var before = battle.scene;
        // what he has just put away does not come again at once
        for (var tries = 0; tries < 5 && battle.scene == before; tries++)
        {
            CurrentStoryPrepare = GetStoryPrepare();
            battle.scene = CurrentStoryPrepare!.classId;
        }
    }

    // ---- a thing is taken

    public static void AddStory(StoryOption option)
    {
        if (Story != null) return;
        (battle.taken, battle.version, battle.pick) = (option.Type, option.Version, option.Config.storyPick);
        Start(option, isNew: true);
        UILoader.ShowNotificationWithIcon(option.Name, option.IconPath, (option.Name, option.GetLocalizeStory()));
        if (stranger.Exists()) stranger.Leave(isDone: true);
        (stranger, CurrentStoryPrepare) = (null, null);
        EventGamePlayManager.Emit(EventName.GamePlay.PickStoryFromNpcSuccess, option);
    }

    static void Start(StoryOption option, bool isNew)
    {
        Story = StoryFactory.Get(option.Type);
        Story?.InitData(option, battle, isNew);
    }
}
