namespace Lanternhold;

sealed class WalkFeature : Feature
{
    public WalkFeature() : base(FeatureType.AdventureMode)
    {
        (Window, News, Pays) = (ModalKey.AdventureMode, CountNews, static () => ResumeCampaignService.HaveResumeData(ModeType.Adventure));
        Door = new(HomeSide.Modes, "walk-camp", "feature", "adventuremode") { MayEnter = AdventureService.MayEnter, Furnish = static door =>
        {
            door.Object.Add<WalkClock>();
            GoOnButton.Add(door, ModeType.Adventure);
        } };
        Preview(() => new AdventureNodeProperty(2, AdventureService.GetSlotData(2, 0), CanPlay: true));
    }

    /// <summary>A season that he has not seen, all tickets, or an open gate.</summary>
    static int CountNews() => !AdventureService.canEnterAdventure ? 1 : AdventureService.IsDone ? 0
        : AdventureService.IsGateRunning ? AdventureService.GateTimeLeft == 0 ? 1 : 0
        : MoneyService.GetMoney(MoneyType.AdventureTicket).number >= AdventureService.GetMaxTicket() ? 1 : 0;

    public override Task AtStart()
    {
        EventManager.Listen(EventName.CloudServices.Joined, Load);
        Load();
        return Task.CompletedTask;

        // nobody waits for it
        static void Load() { if (FeatureService.IsUnlockFeature(FeatureType.AdventureMode) && BackendManager.IsOnline) AdventureService.GetAdventureData().Forget("The season of the Long Walk"); }
    }

    /// <summary>Whoever comes from the road sees it again.</summary>
    public override Func<Task<bool>>? Return()
    {
        if (!AdventureService.IsInAdventureMode) return null;
        AdventureService.IsInAdventureMode = false;
        return Enter;
    }

    internal static async Task<bool> Enter()
    {
        if (!await AdventureService.MayEnter()) return false;
        await UILoader.ShowModal(ModalKey.AdventureMode);
        return true;
    }
}

/// <summary>Whoever has set out finds his camp where he comes home, until the road or the season ends.</summary>
sealed class WalkCamp : HomeMapUnits
{
    public override IEnumerable<HomeMapUnit> GetUnits(SpawnPointContainer points) => AdventureService.IsOnTheWay
        ? [new("GamePlay/Adventure/camp", default, static () => WalkFeature.Enter().Forget("The way to the Long Walk")) { Calls = true, Title = Texts.Get("feature", "adventuremode"), Leaves = static () => AdventureService.TimeLeft }] : [];
}

/// <summary>On the door of the Long Walk: how long its season lasts.</summary>
sealed class WalkClock : Component
{
    Text words = null!;
    long seen = long.MinValue;

    public override void OnCreate() => words = Assets.Load<Template>("Prefabs/season_clock")!.Create<Text>(Object);

    public override void OnFrame()
    {
        if (seen == TimeService.GetCurrentTime()) return;
        seen = TimeService.GetCurrentTime();
        words.text = AdventureService.canEnterAdventure ? TimeUtils.ToTimeSpanString3(AdventureService.TimeLeft) : "";
    }
}

/// <summary>Whom the player has met on the road, he finds in the shop: for as long as the season lasts.</summary>
sealed class WalkHeroesFeature : Feature
{
    public const string Stall = "screen_adventure_hero_pack";

    public WalkHeroesFeature() : base(FeatureType.AdventureHeroPack) => (Window, News) = (Stall, PackFamilies.AdventureHeroes.CountNews);
}
