namespace Lanternhold;

/// <summary>
/// Whoever has come with a boss wants to see his tricks: who would begin to bite the keep in the middle of one looks round to him, and waits until it is over. His last act belongs to him and the hero: all stop wherever they are, and watch until he sleeps.
/// So nobody is ever called away from what a boss asks for.
/// </summary>
static class Audience
{
    /// <summary>Each of them cheers every so many looks, in his turn.</summary>
    const int turns = 12;
    static int turn;

    static readonly Listeners battle = new() { { EventName.GamePlay.FinishNight, Forget } };

    sealed class Service() : BattleService(static () => battle.Begin(EventGamePlayManager), static () =>
    {
        battle.End();
        Forget();
    });

    static void Forget() => (IsAll, turn) = (false, 0);

    /// <summary>No guest harms anybody any more in this night.</summary>
    public static bool IsAll { get; private set; }

    /// <summary>Nobody is called to the keep or a house just now.</summary>
    public static bool IsQuiet => IsAll || BossTrick.IsAnyPlaying;

    /// <summary>And no guest takes any light, but for those of whom the hero knew before that.</summary>
    public static bool IsOn => IsAll || BossTrick.IsAnyPlaying && !Siege.IsKnown;

    /// <summary>A boss begins his last act: if all who are there have come so far, and nobody else will come, it is that of the night.</summary>
    public static void Gather()
    {
        if (IsAll || SpawnPointThread.IsBossToCome || BattleManager.bossList.Exists(static one => one.Unit.Get<BossActs>() is not { IsLast: true })) return;
        IsAll = true;
        BossWords.Tell(Texts.Get("battle", "all_watch"), BossTrick.saved);
    }

    /// <summary>From time to time.</summary>
    public static void Watch(UnitBattleInterface keep)
    {
        turn++;
        var (isOn, boss) = (IsOn, BattleManager.bossList.FirstOrDefault());
        foreach (var guest in BattleManager.enemyList)
        {
            if (BattleManager.IsBoss(guest)) continue;
            guest.IsWatching = IsAll || isOn && (guest.IsWatching || guest.GetTargetToAttack() == keep);
            if (guest.IsWatching && boss != null) LookAt(boss.UnitTransform.Position, guest);
        }
    }

    static void LookAt(Vector2 stage, EnemyDataContainer guest)
    {
        var place = guest.UnitTransform.Position;
        guest.Observer.Emit(UnitEventName.Rotate, stage.X < place.X);
        if ((guest.UnitTransform.Id + turn) % turns == 0) PoolService.Spawn<EffectView>("GamePlay/VFX/VFX_ability/boss_cheers", place)?.victim = guest.Unit.Get<Animator>();
    }
}
