namespace Lanternhold;

/// <summary>
/// No night lasts for ever. When nobody has fallen for a while, and neither a guest was hurt nor the keep struck by one, as between an archer and a hero who both stay
/// where they are, the guests are tired and go to bed one by one.
/// </summary>
static class TiredGuests
{
    /// <summary>Seconds until they are tired, and until a boss is; and from one look to the next.</summary>
    const float patience = 70, patienceOfBoss = 150, look = 2;

    static readonly Listeners battle = new()
    {
        { EventName.GamePlay.StartNight, StartNight }, { EventName.GamePlay.FinishNight, End }, { EventName.GamePlay.LoseInNight, End },
    };

    sealed class Service() : BattleService(() => battle.Begin(EventGamePlayManager), () => { End(); battle.End(); });

    /// <summary>What the weather does to the keep keeps nobody up.</summary>
    static readonly Listeners keep = new() { { UnitEventName.TakeDamageSuccess, static hit => { if (hit.GetAttacker() != null) quiet = 0; } } };

    static ProgressThread? clock;
    static (int Guests, float Health) least;
    static float quiet;

    static TiredGuests() => Host.AtEnd(static () => clock = null);

    static void StartNight()
    {
        (least, quiet) = ((0, 0), 0);
        if (BattleManager.mainBuilding is { } castle) keep.Begin(castle.Observer);
        clock = ThreadService.IntervalInBattle(clock, look, "a long night").Subscribe(Look).Start();
    }

    static void End()
    {
        clock?.Dispose();
        keep.End();
    }

    static void Look()
    {
        var guests = BattleManager.enemyList;
        var now = (Guests: guests.Count, Health: guests.Sum(static guest => guest.CurrentHealth));
        if (!BattleManager.IsSpawnEnemySuccess || now.Guests > least.Guests || now.Health < least.Health) (least, quiet) = (now, 0);
        else quiet += look;
        if (quiet < patience || guests.Find(guest => !BattleManager.IsDie(guest) && (!BattleManager.IsBoss(guest) || quiet >= patienceOfBoss)) is not { } tired) return;
        tired.HealthChange(-float.MaxValue);
        // that is no reason for the others to stay up
        least.Health = 0;
    }
}
