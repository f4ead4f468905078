namespace Lanternhold;

/// <summary>A line that a member has written into the guestbook of his circle, by the player's own clock.</summary>
public sealed record GuestbookLine(DateTime At, GuildHistory Entry, string Words)
{
    /// <summary>In so many ways it tells of a fight, or of milk.</summary>
    const int ways = 4;

    /// <summary>What somebody who comes home would ask for first. Of who has left he reads in the book.</summary>
    static readonly ActionCode[] telling = [ActionCode.Grow, ActionCode.Answer, ActionCode.Join, ActionCode.Fight, ActionCode.Give];

    /// <summary>Who came, who went, and what everybody has done, newest first.</summary>
    public static async Task<List<GuestbookLine>> Read(int guild) =>
        [.. (await BackendManager.client.Read<GuildHistory>("guild_history", "guild_id", guild)).Select(static entry => (At: Local(entry), Entry: entry)).OrderBy(static one => one.At).GroupBy(static one => one.At.Date)
            // counted from the morning on: what was read once stays as it was
            .SelectMany(static day => day.Select(static (one, place) => new GuestbookLine(one.At, one.Entry, GetLogContent(one.Entry, place)))).Reverse()];

    /// <summary>What others have done within a day: the best of each sort, the most telling sorts first, and then all else.</summary>
    public static IEnumerable<GuestbookLine> GetNews(IEnumerable<GuestbookLine> book, string reader)
    {
        var sorts = book.Where(line => line.Entry.MemberName != reader && TimeService.CurrentGmtTime - line.Entry.CreatedTime < TimeSpan.FromDays(1) && telling.Contains(line.Entry.Action))
            .GroupBy(static line => line.Entry.Action).OrderBy(static alike => Array.IndexOf(telling, alike.Key)).Select(static alike => alike.OrderByDescending(static line => line.Entry.ActionValue).ToList()).ToList();
        return sorts.Select(static alike => alike[0]).Concat(sorts.SelectMany(static alike => alike.Skip(1)));
    }

    static DateTime Local(GuildHistory entry) => TimeUtils.ToDate(TimeUtils.ConvertGmtToLocalTime(TimeUtils.TotalSecondTimeStamp(entry.CreatedTime), TimeService.Zone));

    /// <param name="place">Its place in the day: neighbours in the book tell of the same in different ways.</param>
    public static string GetLogContent(GuildHistory entry, int place)
    {
        static string Coloured(string name) => ColorUtils.GetStringWithColor("#43A926", GuildService.Name(name));
        // a newer server may tell of more
        return string.Format(Texts.Find("guild", $"{entry.Action}_log") ?? Texts.Find("guild", $"{entry.Action}_log_{(entry.CreatedTime.DayOfYear + place) % ways}") ?? "", Coloured(entry.MemberName), Coloured(entry.MemberName2), entry.Action switch
        {
            ActionCode.SetRole => Texts.Get("guild", $"{(GuildRole)entry.ActionValue}"),
            ActionCode.Fight => U.FormatStrength(entry.ActionValue),
            _ => $"{entry.ActionValue}",
        });
    }
}

/// <summary>The guestbook, a heading for each day.</summary>
public sealed class ScreenGuildLog : ModalCommon
{
    [Field(Required = true)] public Element rows = null!, emptyText = null!;

    protected override void OnPrepareSet() => Load().Forget("The guestbook");

    async Task Load()
    {
        if (GuildService.currentGuild is not { } guild) return;
        var book = await GuestbookLine.Read(guild.GuildId);
        if (this.Exists()) rows.Fill<GuildLogItemDay, IGrouping<DateTime, GuestbookLine>>("Prefabs/guild_log_day", [.. book.GroupBy(static line => line.At.Date)], static (view, day) => view.SetData(day), emptyText);
    }
}

/// <summary>A day of the guestbook: "Prefabs/guild_log_day".</summary>
public sealed class GuildLogItemDay : Column
{
    [Field(Required = true)] public Text title = null!;
    [Field(Required = true)] public Element rows = null!;

    public void SetData(IGrouping<DateTime, GuestbookLine> day)
    {
        title.text = $"{day.Key.Day}.{day.Key.Month}.{day.Key.Year}";
        rows.Fill<GuildLogItem, GuestbookLine>("Prefabs/guild_log_entry", [.. day], static (view, line) => view.SetData(line));
    }
}

public sealed class GuildLogItem : Group
{
    [Field(Required = true)] public Text timeLog = null!, contentLog = null!;

    public void SetData(GuestbookLine line) => (timeLog.text, contentLog.text) = (line.At.ToString("H:mm"), line.Words);
}
