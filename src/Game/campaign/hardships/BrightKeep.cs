namespace Lanternhold;

/// <summary>
/// Where the night is kind, a well guarded keep is the talk of the Gloam: before a boss so many more come for its light that soldiers and silver alone don't stop all of them. So each last morning is a choice, and where the hero rides counts as well.
/// Whoever has lost that night before finds those whom its stage names.
/// </summary>
static class BrightKeep
{
    /// <summary>Which part of the light is to be left to them when all soldiers are posted, and how much more on each map, and for each silver in the hand, up to so many.</summary>
    const float left = .5f, further = .015f, silver = .009f, most = 3.6f, purse = 31;

    static readonly Listeners battle = new() { { EventName.GamePlay.WinWave, static () => Come(0) } };

    [After(typeof(CharacterService.Service), typeof(ResumeCampaignService.Service))]
    sealed class Service() : BattleService(Begin, battle.End);

    static void Begin()
    {
        RoadForecast.Draws = Draws;
        if (!ModeService.ModeGamePlay.Rules.HasLuck) return;
        battle.Begin(EventGamePlayManager);
        CharacterService.Eager = ResumeCampaignService.Eager;
        BattleDay.At(Morning.Cards, Look);
    }

    /// <summary>Once a morning, also if the battle was left since: before its card is taken, which may send them elsewhere.</summary>
    static void Look() { if (CharacterService.Eager == 0 && !ResumeCampaignService.Favors.Exists(static card => card.wave == ModeService.CurrentWave) && Draws(EconomyInGameService.coinInGamePlay - Boon.AllAtDawn) is > 0 and var more) Come(more); }

    /// <summary>What his cards do about thieves, keep in bed or pay is his: nobody comes because of it. And his soldiers need not stay where they stood last night.</summary>
    static float Draws(float hand)
    {
        var before = (CharacterService.InBed, RoadGuard.PostOf, RoadGuard.Help);
        (CharacterService.InBed, RoadGuard.PostOf, RoadGuard.Help) = (0, static _ => null, static (_, _) => 0);
        try { return More(hand); }
        finally { (CharacterService.InBed, RoadGuard.PostOf, RoadGuard.Help) = before; }
    }

    static float More(float hand)
    {
        if (!ModeService.ModeGamePlay.Rules.HasLuck || !BattleManager.CheckBossContainInWave() || Dreaded.HasLost) return 0;
        var (forecast, all, guest) = (new RoadForecast(), 0, 0);
        foreach (var entry in ModeService.GetSpawnDataByWave()!.enemies) if (entry.IsStraight) (all, guest) = (all + entry.spawnNumber, entry.enemyId);
        if (all == 0) return 0;
        var past = forecast.crowds.Sum(static crowd => crowd.IsForHouses ? 0 : crowd.past) - RoadGuard.Halls.Sum(hall => RoadGuard.Fit(hall, guest, RoadGuard.Most(hall)));
        var wanted = left + further * WorldMapService.MapId(ModeService.CurrentStage) + silver * Math.Clamp(hand, 0, purse);
        var more = 0;
        while (more < most * all && RoadGuard.Drunk(Math.Max(0, past + more)) < wanted) more++;
        return (float)more / all;
    }

    static void Come(float more)
    {
        if (more == CharacterService.Eager) return;
        CharacterService.Eager = ResumeCampaignService.Eager = more;
        EventGamePlayManager.Emit(EventName.GamePlay.ReInitWaveData);
    }
}
