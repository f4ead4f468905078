namespace Lanternhold.Online;

/// <summary>Guilds of people who are invented. They grow with those who play, donate, fight their boss, and answer whoever knocks.</summary>
static class GuildNeighbours
{
    sealed record Circle(int GuildId, Dictionary<string, string> GuildName, Dictionary<string, string> GuildDes, int AvatarId, int GuildLevel, bool IsNeedRequest, bool IsPremium, int PowerRequire,
        double Busy, Member[] Members);

    sealed record Member(string MemberName, GuildRole Role, double Strength, int[] Wear);

    sealed class Before
    {
        public string MemberId { get; init; } = "";
        public int GuildId { get; init; }
        public long Season { get; init; }
        public double ActivityPoint { get; init; }
        public long GuildBossDamage { get; init; }
        public long LastTimeOnline { get; init; }
    }

    /// <summary>What the members of a guild have brought it since the last look, when they did last, and what they wrote in its book.</summary>
    sealed class Gains : Dictionary<int, (long Activity, long Damage, long Last, List<GuildBook.Entry> Book)>;

    /// <summary>Nobody reads further back in the book of a guild that he has just found.</summary>
    const long told = 4 * Call.Day;

    /// <summary>On so many of his days the strongest fights twice.</summary>
    const double often = .4;

    static string Of(Dictionary<string, string> texts) => texts.GetValueOrDefault(Content.Language) ?? texts["en"];

    [Chore(1800, IsForNeighbours = true)]
    static async Task Live(Call call)
    {
        // they began when the first player did
        var began = await call.One<long>("SELECT coalesce(min(created), @Now) FROM player WHERE recovery_hash <> player_id", new { call.Now }) / Call.Day;
        var before = (await call.All<Before>($"SELECT * FROM guild_member WHERE {Neighbour.Everybody}")).ToDictionary(member => member.MemberId);
        var gained = new Gains();
        // what neighbours give makes a guild greater that players belong to; all others stay as they are
        var homes = (await call.All<int>($"SELECT DISTINCT guild_id FROM guild_member WHERE NOT ({Neighbour.Everybody})")).ToHashSet();
        foreach (var circle in Content.Rows<Circle>("neighbours"))
        {
            if (!before.ContainsKey(IdOf(circle, 0))) await Found(call, circle);
            await call.Do("UPDATE guild SET guild_name = @name, guild_des = @about WHERE guild_id = @GuildId AND guild_name <> @name AND name_change_time = 0",
                new { name = Of(circle.GuildName), about = Of(circle.GuildDes), circle.GuildId });
            var given = 0;
            for (var place = 0; place < circle.Members.Length; place++)
            {
                var member = circle.Members[place];
                var who = new Neighbour(IdOf(circle, place), member.MemberName, member.Strength, circle.Busy);
                await who.MoveIn(call, Wear(member.Wear, Growth.After((call.Today - began + 1) * member.Strength)));
                given += await Play(call, who, before.GetValueOrDefault(who.Id) ?? new() { GuildId = circle.GuildId }, began, gained);
            }
            if (given > 0 && homes.Contains(circle.GuildId) && await Guild.Hold(call, circle.GuildId) is { } joined) await GuildLevels.Grow(call, joined, given);
        }
        // guests who were let in somewhere
        foreach (var guest in ChallengeNeighbours.All)
            if (before.TryGetValue(guest.Uid, out var row) && await Play(call, guest.Who, row, began, gained) is > 0 and var days && await Guild.Hold(call, row.GuildId) is { } home)
                await GuildLevels.Grow(call, home, donations: days);
        var boards = GuildBoss.Plan(GuildScores.SeasonOf(call));
        foreach (var (guild, (activity, damage, last, book)) in gained)
        {
            if (book.Count > 0) await GuildBook.Write(call, guild, book);
            if (activity > 0) await Ranking.Add(call, boards.Board(GuildScores.Activity), activity, $"{guild}", last);
            if (damage > 0) await Ranking.Add(call, boards.Board(GuildScores.Damage), damage, $"{guild}", last);
        }
    }

    static string IdOf(Circle circle, int place) => $"neighbour-{circle.GuildId}-{place}";

    static string Wear(int[] items, Growth growth) => string.Join(',', items.Select(item => $"1-{item}-1-{(int)growth.Rarity}-{(int)growth.Level}-0"));

    static async Task Found(Call call, Circle circle)
    {
        // the id is the key of its name: a player may take the same, and the language may change
        await call.Do("""
            INSERT INTO guild (guild_id, guild_name, name_key, guild_des, guild_level, max_member, is_need_request, avatar_id, power_require, is_premium)
            VALUES (@GuildId, @name, @key, @about, @GuildLevel, @room, @IsNeedRequest, @AvatarId, @PowerRequire, @IsPremium) ON CONFLICT DO NOTHING
            """, new
        {
            circle.GuildId, name = Of(circle.GuildName), key = $"{circle.GuildId}", about = Of(circle.GuildDes), circle.GuildLevel, circle.IsNeedRequest, circle.AvatarId, circle.PowerRequire,
            circle.IsPremium, room = GuildLevels.Room(circle.GuildLevel, circle.IsPremium),
        });
        for (var place = 0; place < circle.Members.Length; place++)
            await call.Do("INSERT INTO guild_member (member_id, guild_id, role, time_enter_guild) VALUES (@id, @GuildId, @role, @Now) ON CONFLICT DO NOTHING",
                new { id = IdOf(circle, place), circle.GuildId, role = (int)circle.Members[place].Role, call.Now });
    }

    static long Hit(Neighbour who, long day, long began) => (long)(Growth.After(day - began + 1).BossDamage * who.Strength * (.75 + .25 * who.Chance("hits", day)));

    /// <summary>On most evenings somebody writes a line, about the boss or the milk: a book in which all write everything is read by nobody.</summary>
    static IEnumerable<GuildBook.Entry> Write(Neighbour who, long after, long now, long began) => who.Played(after, now).Where(day => who.TimeOn(day) > after && who.Chance("writes", day) < .8)
        .Select(day => who.Chance("tells", day) < .6 ? new GuildBook.Entry(who.TimeOn(day), who.Name, ActionCode.Fight, (int)Hit(who, day, began)) : new(who.TimeOn(day), who.Name, ActionCode.Give));

    /// <summary>What he has done this week. His guild gets what is new of it: that of so many days.</summary>
    static async Task<int> Play(Call call, Neighbour who, Before before, long began, Gains gained)
    {
        var season = GuildBoss.Plan(GuildScores.SeasonOf(call));
        var points = GuildConfig.Now;
        long activity = 0, damage = 0, today = 0;
        foreach (var day in who.Played(season.StartTime, call.Now))
        {
            var hit = Hit(who, day, began);
            // some have both tickets, and a few coins more
            var (fights, gifts) = (who.Chance("fights", day) < often * who.Strength ? 2 : 1, 1 + (int)(who.Chance("gives", day) * points.MaxDonationTime));
            (activity, damage) = (activity + fights * points.ActivityPointPerBossFight + gifts * points.ActivityPointPerDonation, damage + hit);
            if (day == call.Today) today = hit;
        }
        await call.Do("""
            UPDATE guild_member SET member_power = @power, activity_point = @activity, guild_boss_damage = @damage, daily_boss_damage = @today, biggest_daily_boss_damage = @today,
                last_boss_damage = CASE WHEN season = @Number THEN last_boss_damage WHEN season = @Number - 1 THEN guild_boss_damage ELSE 0 END, season = @Number, boss_day = @Today,
                is_online = @isOnline, last_time_online = @last
            WHERE member_id = @Id
            """, new { who.Id, power = (long)(Growth.After(call.Today - began + 1).Power * who.Power), activity, damage, today, season.Number, call.Today, isOnline = who.IsOnline(call.Now), last = who.LastTime(call.Now) });
        if (before.GuildId == Guild.None) return 0;
        if (before.Season == season.Number) (activity, damage) = (activity - (long)before.ActivityPoint, damage - before.GuildBossDamage);
        var sum = gained.GetValueOrDefault(before.GuildId, (0, 0, 0, []));
        sum.Book.AddRange(Write(who, Math.Max(before.LastTimeOnline, call.Now - told), call.Now, began));
        gained[before.GuildId] = (sum.Activity + activity, sum.Damage + damage, Math.Max(sum.Last, who.LastTime(call.Now)), sum.Book);
        return who.Played(Math.Max(season.StartTime, before.LastTimeOnline), call.Now).Count(day => who.TimeOn(day) > before.LastTimeOnline);
    }
}
