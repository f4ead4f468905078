/*
 * Ranks guilds, or the members of the player's own, by activity or boss damage, and shows what
 * each place brings. On the board a tab, the scope button or a refresh leads to UpdateView and on
 * to Load, which fetches a list and turns each entry into a GuildPlaceData, so that podium, rows
 * and the player's own row draw guilds and members alike. The reward screen fetches the same guild
 * list through FirstGuilds to mark the band the player's guild is in. In both, tab 1 means the
 * boss.
 */
namespace Lanternhold;

/// <summary>A place on a board, whoever holds it.</summary>
sealed record GuildPlaceData(string Name, string Picture, long Points, Action Look, bool IsOwn);

/// <summary>The notice board: who was busy, and who did the bosses good. All circles, or everybody of the player's own.</summary>
public sealed class ScreenGuildLeaderBoard : ModalCommon
{
    [Field(Required = true)] public TabHelper tabs = null!;
    [Field(Required = true)] public ListView list = null!;
    [Field(Required = true)] public List<GuildLeaderBoardItem> podium = [];
    [Field(Required = true)] public GuildLeaderBoardItem own = null!;
    [Field(Required = true)] public Button scope = null!;
    [Field(Required = true)] public Element emptyText = null!;

    /// <summary>
    /// False for all guilds, true for the members of the player's own.
    /// </summary>
    bool isLocal;
    /// <summary>
    /// The number of the latest Load. Each one takes the next number and draws if no other has
    /// started since.
    /// </summary>
    int asked;

    protected override void OnPrepareSet()
    {
        tabs.Load([Texts.Get("guild", "board_activity"), Texts.Get("guild", "board_boss")], _ => Refresh());
        scope.Clicked = () => { isLocal = !isLocal; Refresh(); };
        UpdateOn(EventName.Guild.RefreshData);
    }

    protected override void UpdateView()
    {
        // The button names where a press leads, not what is on show: with the own members on the
        // board it reads board_all.
        scope.text = Texts.Get("guild", isLocal ? "board_all" : "board_own");
        Load(tabs.current == 1).Forget("A board");
    }

    async Task Load(bool isBoss)
    {
        // If Load 1 still waits when a tab starts Load 2, asked is 2. The answer to 1 then finds
        // its own number outdated and is dropped, even if it comes last.
        var mine = ++asked;
        var places = isLocal ? await Members(isBoss) : await Guilds(isBoss);
        // another tab was chosen meanwhile
        if (!this.Exists() || mine != asked) return;
        // With two places and a podium of three, the third stand is hidden and not left with what
        // it showed before.
        for (var i = 0; i < podium.Count; i++)
        {
            podium[i].Object.SetActive(i < places.Count);
            if (i < places.Count) podium[i].SetData(places[i], i + 1, isBoss);
        }
        // Speaks for the list below the podium: with a podium of three it shows at three places or
        // fewer, and a fourth place makes it go.
        emptyText.Object.SetActive(places.Count <= podium.Count);
        list.Load<GuildLeaderBoardItem, GuildPlaceData>("Prefabs/guild_rank", places, (row, place, index) => row.SetData(place, index + 1, isBoss), skip: podium.Count);
        own.Object.SetActive(GuildService.currentGuild != null);
        if (GuildService.currentGuild is not { } guild) return;
        // whoever is not among them sees how far he has come all the same
        var place = places.FindIndex(static place => place.IsOwn);
        // Not found is -1, so the number becomes 0, which SetData takes for "not on the board";
        // index 4 becomes place 5. The data then comes from the player's own guild or member
        // record instead of the list.
        own.SetData(place >= 0 ? places[place] : isLocal ? PlaceOf(GuildService.currentGuildMemberData!, isBoss) : PlaceOf(guild, isBoss), place + 1, isBoss);
    }

    /// <summary>
    /// Nothing here sorts: the order in which the function answers is the ranking, and an index
    /// plus one is a place. The reward screen relies on that too.
    /// </summary>
    internal static async Task<List<GuildQueryData>> FirstGuilds(bool isBoss) =>
        (await BackendManager.GetDataFromFunction<AllGuildData>(isBoss ? "get_top_100_guild_boss_ranking" : "get_top_100_activity_ranking")).Guilds;

    static async Task<List<GuildPlaceData>> Guilds(bool isBoss) => [.. (await FirstGuilds(isBoss)).Select(guild => PlaceOf(guild, isBoss))];

    static GuildPlaceData PlaceOf(GuildQueryData guild, bool isBoss) => new(GuildService.Name(guild.GuildName), GuildService.Emblem(guild.GuildAvatarId, guild.IsPremium),
        isBoss ? guild.TotalBossDamage : guild.ActivityPoint, () => GuildService.ShowGuildInfo(guild.GuildId).Forget("Looking at a circle"), guild.GuildId == GuildService.currentGuild?.GuildId);

    /// <summary>
    /// Without a guild the board is empty and nothing is asked. Members with 0 points are left out,
    /// so a player without points is seen in his own row alone.
    /// </summary>
    static async Task<List<GuildPlaceData>> Members(bool isBoss) => GuildService.currentGuild is not { } own ? [] :
        [.. (await BackendManager.GetDataFromFunction<ListMembersInGuild>(isBoss ? "get_top_100_guild_boss_ranking_in_guild" : "get_top_100_guild_activity_ranking_in_guild", new { input_guild_id = own.GuildId }))
            .Members.Select(member => PlaceOf(member, isBoss)).Where(static place => place.Points > 0)];

    static GuildPlaceData PlaceOf(GuildMemberData member, bool isBoss) => new(GuildService.Name(member.MemberName), GuildMemberItem.Face(member.ItemCode),
        isBoss ? member.GuildBossDamage : (long)member.ActivityPoint, () => GuildService.ShowMemberInfo(member, isViewOnly: true).Forget("Looking at a member"), member.MemberId == LoginActionWrapper.GetUserId());
}

/// <summary>A place on the board: "Prefabs/guild_rank", and "Prefabs/guild_podium" for the first three.</summary>
public sealed class GuildLeaderBoardItem : Button
{
    /// <summary>From here on the place is written below its badge.</summary>
    const int written = 4;

    [Field(Required = true)] public Image place = null!, avatar = null!, kind = null!;
    [Field(Required = true)] public Text guildName = null!, point = null!;
    /// <summary>
    /// May be missing from a prefab; SetData then leaves the number to the badge.
    /// </summary>
    [Field] public Text? rank;

    /// <param name="number">0 for who is not on the board.</param>
    internal void SetData(GuildPlaceData data, int number, bool isBoss)
    {
        place.picture = RankingRow.Badge(number);
        // 5 is written as "5". 1 to 3 stay empty because the badge tells them. 0 is for somebody
        // outside the list: "100+" with points, since the lists asked for hold a hundred, and "-"
        // without.
        if (rank != null) rank.text = number >= written ? $"{number}" : number > 0 ? "" : data.Points > 0 ? "100+" : "-";
        (avatar.picture, guildName.text, point.text) = (data.Picture, data.Name, isBoss ? U.FormatStrength(data.Points) : U.FormatAmount(data.Points));
        (kind.picture, Clicked) = (isBoss ? "boss-damage" : "activity", data.Look);
    }
}

/// <summary>What each place brings, for each role.</summary>
public sealed class ScreenGuildRankingReward : ModalCommon
{
    [Field(Required = true)] public TabHelper tabs = null!;
    [Field(Required = true)] public ListView list = null!;
    [Field(Required = true)] public Text first = null!, second = null!, third = null!;

    protected override void OnPrepareSet() => tabs.Load([Texts.Get("guild", "board_activity"), Texts.Get("guild", "board_boss")], tab => Load(tab == 1).Forget("Rewards of places"));

    /// <summary>
    /// The three headings must match the columns that SetCellData fills: top damage, Lead and
    /// Member for the boss, otherwise Lead, SubLead and Member.
    /// </summary>
    async Task Load(bool isBoss)
    {
        (first.text, second.text, third.text) = (Texts.Get("guild", isBoss ? "top_damage" : "Lead"), Texts.Get("guild", isBoss ? "Lead" : "SubLead"), Texts.Get("guild", "Member"));
        var bands = GuildRankingReward.All(isBoss);
        var guilds = await ScreenGuildLeaderBoard.FirstGuilds(isBoss);
        // Comparing the tab is enough here: an answer for the tab that is open again is still the
        // right one.
        if (!this.Exists() || isBoss != (tabs.current == 1)) return;
        // 0 if the guild is not listed or the player has none.
        var place = guilds.FindIndex(static guild => guild.GuildId == GuildService.currentGuild?.GuildId) + 1;
        // A missing guild gives null, and null > 0 is false. So a guild outside the list with 50
        // points gets the last of six bands, index 5, while no points or no guild gives -1.
        var hasPoints = (isBoss ? GuildService.currentGuild?.TotalBossDamage : GuildService.currentGuild?.ActivityPoint) > 0;
        // who is behind all that are listed has the last band
        var own = place > 0 ? bands.IndexOf(GuildRankingReward.At(bands, place)) : hasPoints ? bands.Count - 1 : -1;
        // An own of -1 equals no index, so no row is marked, and the test below keeps the list
        // from being moved.
        list.Load<GuildRankingRewardCellView, GuildRankingReward>("Prefabs/guild_ranking_reward", bands, (row, band, index) => row.SetCellData(band, isBoss, index == own, index == bands.Count - 1));
        if (own >= 0) list.ShowRow(own);
    }
}

public sealed class GuildRankingRewardCellView : Panel
{
    [Field(Required = true)] public Text places = null!;
    [Field(Required = true)] public Image badge = null!;
    [Field(Required = true)] public Element goCurrentRank = null!;
    [Field(Required = true)] public Element rewardsView1 = null!, rewardsView2 = null!, rewardsView3 = null!;

    internal void SetCellData(GuildRankingReward band, bool isBoss, bool isCurrent, bool isLast)
    {
        // The last band is tested first, so its end isn't shown: from 51 it reads "51+". A band
        // from 1 to 1 reads "1", and one from 4 to 10 reads "4-10".
        places.text = isLast ? $"{band.From}+" : band.From == band.To ? $"{band.From}" : $"{band.From}-{band.To}";
        badge.picture = RankingRow.Badge(band.From);
        goCurrentRank.Object.SetActive(isCurrent);
        // For the boss the leader's reward moves to the second column, because the first belongs
        // to the top damage. A change of order here needs the same change in the headings of Load.
        foreach (var (view, code) in new[] { (rewardsView1, isBoss ? band.RewardCodeTopDamage : band.RewardCodeLeader), (rewardsView2, isBoss ? band.RewardCodeLeader : band.RewardCodeSubLeader), (rewardsView3, band.RewardCodeMember) })
            view.Fill<SmallReward, Reward>("Prefabs/small_reward", ResourceDecodeHelper.DecodesToReward(code), static (icon, reward) => icon.SetData(reward));
    }
}
