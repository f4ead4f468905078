namespace Lanternhold.Online;

/// <summary>The seasons of the Long Walk: the same roads each year, a day earlier each time, so that they begin on the same day of the week.</summary>
static class WalkSeasons
{
    const long year = 364 * Call.Day;

    sealed record Row(int Season, string EventId, long EndTime, int HeroTemplate, int ChestTemplate, int ShopTemplate, int BattleTemplate, int ShrineTemplate, int RandomSeed)
    {
        /// <summary>The run that ends next. In a later year it has another name, or nobody's road would begin anew.</summary>
        public Row At(long now) => Math.Max(0, (now - EndTime + year) / year) is > 0 and var years ? this with { EndTime = EndTime + years * year, EventId = $"{EventId}_{2026 + years}" } : this;
    }

    [Documents("adventure_config")]
    static object? Make(Call call, string name)
    {
        var seasons = Content.Rows<Row>("adventure_season_config").Select(row => row.At(call.Now));
        if (name is "current_season" or "current_season_developer") return new { season_id = seasons.MinBy(season => season.EndTime)!.Season };
        return seasons.FirstOrDefault(season => name == $"season_{season.Season}") is { } found
            ? new { endTime = found.EndTime, heroTemplate = found.HeroTemplate, chestTemplate = found.ChestTemplate, shopTemplate = found.ShopTemplate, battleTemplate = found.BattleTemplate,
                shrineTemplate = found.ShrineTemplate, eventId = found.EventId, randomSeed = found.RandomSeed } : null;
    }
}
