namespace Lanternhold;

/// <summary>Before a battle: how hard, who comes, what it pays and what it costs. It shows the stage that is played next.</summary>
public sealed class ScreenPreBattle : ModalCommon
{
    const float faceSize = 132;

    [Field(Required = true)] public Text title = null!, words = null!, nights = null!, weatherName = null!, pays = null!, moreTitle = null!, moreWords = null!;
    [Field(Required = true)] public Element difficulties = null!, enemies = null!, moreLock = null!, stars = null!;
    [Field(Required = true)] public RewardsRow rewards = null!;
    [Field(Required = true)] public Panel weather = null!;
    [Field(Required = true)] public Image moreIcon = null!, weatherIcon = null!;
    [Field(Required = true)] public StagePicture place = null!;
    [Field(Required = true)] public Button hero = null!, start = null!;
    [Field(Required = true)] public ButtonCampaignX3Stamina rate = null!;

    /// <summary>What can still be found there, and the last line.</summary>
    [Field(Required = true)] public Text hidden = null!, hope = null!;

    static int Stage => WorldMapService.stagePlaying;

    /// <summary>It was left in the middle, and is paid for.</summary>
    static bool IsWaiting => ResumeCampaignService.Waits(Stage);

    /// <summary>What would be played next without this window: whoever only looks around changes nothing.</summary>
    static int? before;

    static ScreenPreBattle() => Host.AtEnd(static () => before = null);

    /// <summary>Shows a stage without making it the one with which the player goes on.</summary>
    public static void Look(int origin, Difficulty difficulty)
    {
        // it would not open
        if (UILoader.IsInTransition) return;
        before ??= Stage;
        WorldMapService.PickStage(origin, difficulty);
        UILoader.ShowModal(ModalKey.PreBattle).Forget();
    }

    protected override void OnPrepareSet()
    {
        before ??= Stage;
        start.Clicked += () =>
        {
            // another battle would take the place of one that waits
            if (IsWaiting) ResumeCampaignService.GoOn(ModeType.Campaign);
            else if (!ResumeCampaignService.Ask(ModeType.Campaign)) WorldMapService.Battle(Stage, rate.Price, rate: rate.Rate).Forget("The way into the battle");
        };
        rate.Changed = UpdateView;
        hero.Object.SetActive(UILoader.CanOpen(ModalKey.ItemInventory) && FeatureService.IsUnlockFeature(FeatureType.ItemEquipment));
        if (!hero.Object.ActiveSelf) start.width = 828;
        foreach (var button in difficulties.Object.GetAll<DifficultyButton>()) button.Picked = UpdateView;
        UpdateView();
    }

    public override Task OnPressPop()
    {
        if (!Leaves) LookAway();
        return base.OnPressPop();
    }

    /// <summary>Also who goes on to another place from here has only looked.</summary>
    public override void OnDestroy()
    {
        LookAway();
        base.OnDestroy();
    }

    static void LookAway()
    {
        if (before is { } next && !WorldMapService.IsStarting) WorldMapService.GoOn(next);
        before = null;
    }

    /// <summary>It looks as if it could be pressed only when the battle can be paid. <see cref="OilText"/> says when that will be.</summary>
    protected override void OnSecond() => start.colours = !IsWaiting && MoneyService.TimeToStamina(rate.Price.number) > 0 ? "main=grey" : "main=orange";

    protected override void UpdateView()
    {
        var (stage, origin) = (WorldMapService.GetWorldMapConfigWithStageId(Stage), WorldMapService.StageDifficultyOriginId(Stage));
        title.text = $"{WorldMapService.GetFullLocalizeWithoutDiff(Stage)} {WorldMapService.MapName(Stage)}";
        words.text = Texts.Get("world_map", $"twist_{origin}");
        foreach (var button in difficulties.Object.GetAll<DifficultyButton>()) button.UpdateView();
        var map = WorldMapService.MapId(Stage);
        foreach (var star in Object.GetAll<StarNeeds>()) star.Show(VictoryStars.WantedLight(star.star, map, stage.HasBoss), VictoryStars.Wanted(star.star, map));
        stars.Get<Tooltip>()!.Tell = () => (Texts.Get("common", "stars"), VictoryStars.Words(map, stage.HasBoss));

        nights.text = Texts.Get("world_map", "nights", U.CountWord(stage.dataRounds.Length));
        ShowWeather(stage.EnvironmentId);
        enemies.Fill<EnemyShowView, int>("Prefabs/enemy_face", stage.Enemies, (face, enemy) =>
        {
            face.SetData(enemy, stage.Level);
            face.face.width = face.face.height = MathF.Min(faceSize, enemies.width / stage.Enemies.Length);
        });

        pays.text = Texts.Get("world_map", WorldMapService.IsPassed(Stage) ? "again_win" : "first_win");
        rate.Show(Stage);
        pays.width = rate.Object.ActiveSelf ? 440 : 812;
        rewards.Show(StageRewardBonusService.GetRewardVitoryPreview(Stage, rate.Rate));
        hope.text = rate.Rate > 1 ? PlayerStaminaX3Service.Left : Texts.Get("world_map", "hope");
        var (found, all) = HiddenRewardService.Count(origin);
        hidden.text = $"{found}/{all}";
        hidden.Object.Parent!.SetActive(found < all);

        ShowMore(stage);
        (start.text, start.price) = IsWaiting ? (Texts.Get("common", "go_on"), "") : (Texts.Get("world_map", "start"), rate.Price.number is > 0 and var number ? $"{number}" : "");
        OnSecond();
    }

    /// <summary>What the nights are like, where they are not calm.</summary>
    void ShowWeather(int id)
    {
        weather.Object.SetActive(id > 0);
        if (id == 0) return;
        (weatherIcon.picture, weatherName.text) = ($"Graphics/IconEnvironment/icon_environment_{id}", Texts.Get("environment", $"environment_{id}"));
        var words = Texts.Get("environment", $"environment_des_{id}");
        weather.Get<Tooltip>()!.Tell = () => (weatherName.text, words);
        weather.Touch.Click = _ => TooltipView.Show(weather, weatherName.text, words, TooltipView.UntilPressed);
    }

    /// <summary>The hardship of the stage, or else what its first win opens, or else where it is.</summary>
    void ShowMore(WorldMapConfig stage)
    {
        var hardships = stage.challengeConfigs.Select(ChallengeService.GetDescription).Where(text => text != "").ToArray();
        var opens = hardships.Length > 0 || WorldMapService.IsPassed(stage.stageId) ? null : WorldMapService.GetOpened(stage.stageId);
        moreLock.Object.SetActive(opens != null);
        moreWords.width = opens != null ? 580 : 660;
        place.SetData(stage.stageId);
        if (hardships.Length > 0)
            (moreIcon.picture, moreTitle.text, moreWords.text) = ("kind-boss", WorldMapService.DifficultyName(WorldMapService.GetDifficulty(stage.stageId)), string.Join(' ', hardships));
        else if (opens is var (picture, name, words))
            (moreIcon.picture, moreTitle.text, moreWords.text) = (picture, Texts.Get("world_map", "opens", name), words);
        else
            (moreIcon.picture, moreTitle.text, moreWords.text) = ("", WorldMapService.MapName(stage.stageId), Texts.Get("world_map", $"map_{WorldMapService.MapId(stage.stageId)}_des"));
        place.Object.SetActive(moreIcon.picture == "");
    }
}
