namespace Lanternhold;

/// <summary>
/// Whoever has come with a boss wants to see his tricks. While one is on, those who bite the keep look round to him. His last act belongs to him and the hero: all stop wherever they are, and watch until he sleeps.
/// So nobody is ever called away from what a boss asks for.
/// </summary>
static class Audience
{
    static readonly Listeners battle = new() { { EventName.GamePlay.FinishNight, Forget } };

    sealed class Service() : BattleService(static () => battle.Begin(EventGamePlayManager), static () =>
    {
        battle.End();
        Forget();
    });

    static void Forget() => IsAll = false;

    /// <summary>No guest harms anybody any more in this night.</summary>
    public static bool IsAll { get; private set; }

    /// <summary>No guest takes any light just now, and nobody is called to the keep or a house.</summary>
    public static bool IsOn => IsAll || BossTrick.IsAnyPlaying;

    /// <summary>A boss begins his last act: if all who are there have come so far, and nobody else will come, it is that of the night.</summary>
    public static void Gather()
    {
        if (IsAll || SpawnPointThread.IsBossToCome || BattleManager.enemyList.Exists(static one => BattleManager.IsBoss(one) && one.Unit.Get<BossActs>() is not { IsLast: true })) return;
        IsAll = true;
        BossWords.Tell(Texts.Get("battle", "all_watch"), BossTrick.saved);
    }

    /// <summary>From time to time.</summary>
    public static void Watch(UnitBattleInterface keep)
    {
        var isOn = IsOn;
        foreach (var guest in BattleManager.enemyList)
        {
            if (BattleManager.IsBoss(guest)) continue;
            guest.IsWatching = IsAll || isOn && (guest.IsWatching || guest.GetTargetToAttack() == keep);
            if (guest.IsWatching && Stage is { } stage) guest.Observer.Emit(UnitEventName.Rotate, stage.X < guest.UnitTransform.Position.X);
        }
    }

    static Vector2? Stage => BattleManager.enemyList.Find(BattleManager.IsBoss)?.UnitTransform.Position;
}
