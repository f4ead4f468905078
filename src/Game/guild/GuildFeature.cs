namespace Lanternhold;

/// <summary>The boss of the circle lies among the other ways to fight, where nobody overlooks him.</summary>
sealed class GreatBedFeature : Feature
{
    public GreatBedFeature() => (Window, Door) = (ModalKey.GuildBoss, new(HomeSide.Modes, "effect-sleep", "guild", "boss", "main=purple", With: FeatureType.Guild)
    {
        MayEnter = MayEnter, Furnish = static door => door.words!.text = Texts.Get("guild", "boss_des"),
    });

    /// <summary>The way there leads through the circle; who can't go to him yet is told why.</summary>
    static async Task<bool> MayEnter()
    {
        await GuildService.Enter();
        if (GuildService.WhyNoBoss() is not { } reason) return true;
        UILoader.ShowNotification(reason);
        return false;
    }
}

/// <summary>A neighbour asks whoever is in no circle yet to come, and who never saw the Great Bed to see it.</summary>
sealed class CircleCaller : HomeMapUnits
{
    public override IEnumerable<HomeMapUnit> GetUnits(SpawnPointContainer points)
    {
        if (Features.Of(FeatureType.Guild) is not { IsMet: true } || !BackendManager.IsOnline || GuildService.currentGuildMemberData == null || Player.Get<PlayerGuildBoss>().difficultyUnlocked > 0) return [];
        if (GuildService.currentGuild == null) return [new("home-gardener", default, static () => GuildService.Enter().Forget("The way to the circle")) { Calls = true, Title = Texts.Get("feature", "guild") }];
        return GuildService.WhyNoBoss() == null
            ? [new("home-ghost", default, static () => UILoader.ShowModal(ModalKey.GuildBoss).Forget()) { Calls = true, Title = Texts.Get("guild", "boss") }] : [];
    }
}

/// <summary>Lamp Circles: neighbours who grow together, and the boss that they wear down, a few minutes each a day.</summary>
sealed class GuildFeature : Feature
{
    public GuildFeature() : base(FeatureType.Guild)
    {
        (Window, News) = (ModalKey.Guild, static () => CountCalls() + GuildBossRewardService.CountClaimable());
        (Rest, Pays, Collect) = (static () => GuildService.Guests, static () => GuildService.currentGuild != null && (GuildBossRewardService.CountClaimable() > 0 || GuildService.HasFreeDonation), static () =>
        {
            GuildBossRewardService.ClaimDailyReward();
            GuildService.GiveFree();
        });
        Door = new(HomeSide.Home, "lantern-big", "feature", "guild") { MayEnter = static async () => { await GuildService.Enter(); return false; } };
        Preview(static () => new GuildMemberInfoProperty(new() { MemberName = "Oda", GuildId = 101, MemberPower = 12345, ItemCode = HeroStatViewService.GetOnlineCode(StatProviderType.Item) }, isViewOnly: false));
        Preview(static () => new ScreenGuildHallViewOnlyProperty(101));
        Preview(static () => new EmblemProperty(7, false, static _ => { }));
        Preview(static () => new ScreenGuildBossBattleResultProperty(new(GuildBossDifficulty.Normal, 61240, HasLasted: true, ""), GuildBossRewardService.GetBattleRewards(61240), HasOpened: true));
    }

    /// <summary>The free milk for the tin and knocks at the door are worth a visit.</summary>
    static int CountCalls() => GuildService.currentGuild == null ? 0 : GuildService.Guests + (GuildService.HasFreeDonation ? 1 : 0);

    public override Task AtStart()
    {
        foreach (var (family, procedure) in new[]
        {
            (PackFamilies.GuildBoss, "buy_guild_boss_pack"), (PackFamilies.GuildExtend, GuildExtendPacks.Report), (PackFamilies.GuildMember, "buy_prestige_member_pack"), (PackFamilies.GuildLeader, "buy_trustful_leader_pack"),
        })
            EventManager.Listen(family.Taken!.Value, () => Report(procedure).Forget("A pack for the circle"));
        EventManager.Listen(EventName.ApplicationStatus.Quit,
            static () => { if (BackendManager.HasServer && GuildService.currentGuild != null) BackendManager.AskAtTheEnd("update_online_status", new { input_is_online = false }); });
        EventManager.Listen(EventName.Login.Changed, static () =>
        {
            GuildService.Forget();
            Look();
        });
        EventManager.Listen(EventName.CloudServices.Joined, Look);
        Look();
        return Task.CompletedTask;
    }

    /// <summary>Nobody waits for it.</summary>
    static void Look() { if (FeatureService.IsUnlockFeature(FeatureType.Guild) && BackendManager.IsOnline) Begin().Forget("The player's circle"); }

    public override void AtHome(SceneObject home) => home.Add<DoorWatch>();

    static async Task Begin()
    {
        await GuildService.GetCurrentUserData(isShowing: true);
        await GuildService.ReadSeason();
        GuildService.CallHome();
        EventManager.Emit(EventName.HomeMap.UpdateUnits);
    }

    /// <summary>What was bought is kept in the same step; the windows look again when it has arrived. A pack can bring a ticket to the boss, and the right to skip him.</summary>
    static async Task Report(string procedure)
    {
        if (!await KeptCalls.Keep(procedure)) return;
        await GuildService.ReadBoss();
        await GuildService.Refresh();
    }

    static Task Tell(string title, string text) => UILoader.ShowModal(ModalKey.Confirm,
        new ConfirmProperty(title, text, static () => GuildService.Enter().Forget("The way to the circle")) { yesText = Texts.Get("home", "go_there"), noText = Texts.Get("common", "thanks"), isHint = true });

    public override async Task<bool> Ask()
    {
        if (GuildService.TakeNews() is not { } news) return false;
        await Tell(Texts.Get("guild", "title"), news);
        return true;
    }

    public override Func<Task<bool>>? Return()
    {
        // the game was killed in the middle of it
        if (Player.Get<PlayerGuildBoss>().isFighting) return TellLost;
        if (!CircleFight.IsInBattle) return null;
        CircleFight.IsInBattle = false;
        return EnterAgain;
    }

    static async Task<bool> TellLost()
    {
        var player = Player.Change<PlayerGuildBoss>();
        (player.isFighting, player.isOwed) = (false, !player.isOwed);
        await Tell(Texts.Get("guild", "fight_lost_title"), Texts.Get("guild", player.isOwed ? "fight_owed" : "fight_lost"));
        return true;
    }

    static async Task<bool> EnterAgain()
    {
        await GuildService.Enter();
        if (GuildService.WhyNoBoss() == null) await UILoader.ShowModal(ModalKey.GuildBoss);
        return true;
    }
}
