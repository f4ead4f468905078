namespace Lanternhold;

/// <summary>
/// In Easy, and in most camps of the Long Walk, the night is kind to who rides to and fro and loses all the same: the less is left of keep and town, the less a blow takes from the keep, and the fewer come of those who are still on their way.
/// Most of it lasts for the nights that follow. So slow hands, or a town that was built at random, win by a hair. Who stays where he is has none of this, and who rides well hardly needs it.
/// </summary>
static class RidersLuck
{
    /// <summary>Units that the hero rides in a second of the night: up to the first he counts as standing, also if he changes from one side of the keep to the other; from the second on as riding.</summary>
    const float slow = .8f, brisk = 1.4f;

    /// <summary>What is taken off a blow, and from the guests to come, once much of the keep or the town is lost; which part of that lasts; what everybody may lose before there is any, and what is much.</summary>
    const float most = .8f, lasting = .8f, scratch = .15f, much = .4f;

    /// <summary>Seconds from one look to the next, and those for which the night before speaks.</summary>
    const float look = .25f, before = 5;

    static readonly Listeners battle = new() { { EventName.GamePlay.StartNight, Begin }, { EventName.GamePlay.WinWave, Rest } };
    static readonly Listeners keep = new() { { UnitEventName.PreTakeDamage, static hit => hit.reduceDamagePercent += most * luck } };
    static CancellationTokenSource night = new();

    /// <summary>The luck of this moment, and the most that he has had in this battle: from 0 to 1.</summary>
    static float luck, greatest;

    static float pace;

    [After(typeof(CharacterService.Service))]
    sealed class Service() : BattleService(Open, Close);

    static void Open()
    {
        (luck, greatest, pace) = (0, 0, 0);
        if (ModeService.ModeGamePlay.Rules.HasLuck) battle.Begin(EventGamePlayManager);
    }

    static void Close()
    {
        battle.End();
        greatest = 0;
        Rest();
    }

    static void Begin()
    {
        Rest();
        if (BattleManager.mainBuilding is not { } lantern || BattleManager.mainHero is not { } hero) return;
        keep.Begin(lantern.Observer);
        Watch(lantern, hero, (night = new()).Token).Forget("The ride of a night");
    }

    static async Task Watch(UnitBattleInterface lantern, UnitBattleInterface hero, CancellationToken end)
    {
        var (ridden, seconds) = (pace * before, before);
        for (var last = hero.UnitTransform.Position; ; last = hero.UnitTransform.Position)
        {
            await Wait.Seconds(look, Clock.Scaled, end);
            ridden += Vector2.Distance(last, hero.UnitTransform.Position);
            pace = ridden / (seconds += look);
            Change(1 - Math.Min(lantern.CurrentHealth / lantern.MaxHealth, ScreenVictory.StandingPart));
        }
    }

    /// <summary>By day the small map already shows how many will come.</summary>
    static void Rest()
    {
        night.Cancel();
        keep.End();
        Change(lost: 0);
    }

    static void Change(float lost)
    {
        var now = Math.Clamp((pace - slow) / (brisk - slow), 0, 1) * Math.Max(lasting * greatest, Math.Clamp((lost - scratch) / (much - scratch), 0, 1));
        CharacterService.PercentReduceEnemySpawn += most * (now - luck);
        (luck, greatest) = (now, Math.Max(now, greatest));
    }
}
