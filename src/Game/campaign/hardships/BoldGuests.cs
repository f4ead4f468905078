namespace Lanternhold;

/// <summary>
/// The reverse of <see cref="RidersLuck"/>, in Easy from the first stage on in which two roads want the hero: while guests strike at something and he stays somewhere else, they notice that nobody comes.
/// They say so, again and again, and from then on from second to second hit harder and mind blows less. Whoever has felt a blow of his is as ever, so what he strikes falls. It is over as soon as he rides out. Who rides, has answered a boss or has fallen knows nothing of it.
/// </summary>
static class BoldGuests
{
    const int first = 102003;

    /// <summary>Seconds from one look to the next; for which they wait for him before they say so; from then on until they are as bold as they get; and for which they stay so, since no night may last for ever.</summary>
    const float look = .5f, patient = 12, grows = 8, lasts = 45;

    /// <summary>Who has gone to another place within so many seconds may stay there.</summary>
    const float lately = 20;

    /// <summary>World units: those who are so near to him have not been left alone.</summary>
    const float near = 7;

    /// <summary>What the boldest have more.</summary>
    static readonly (RPGStatType Stat, float Most, RPGStatModifier Bonus)[] boldest =
    [
        (RPGStatType.Attack, 2, new(RPGStatModType.BasePercent)), (RPGStatType.Defense, .8f, new(RPGStatModType.BaseAdd)), (RPGStatType.MeleeResistance, .8f, new(RPGStatModType.BaseAdd)),
        (RPGStatType.RangeResistance, .8f, new(RPGStatModType.BaseAdd)), (RPGStatType.ScaleUnit, .25f, new(RPGStatModType.BaseAdd)),
    ];

    static readonly Listeners battle = new() { { EventName.GamePlay.StartNight, StartNight }, { EventName.GamePlay.FinishNight, Rest }, { EventName.GamePlay.LoseInNight, Rest }, { EventName.GamePlay.Struck, Struck } };
    static ProgressThread? clock;

    /// <summary>Seconds for which nobody has come.</summary>
    static float alone;
    static bool isSaid;

    /// <summary>When he reads it again, so many seconds later.</summary>
    static double next;
    const float again = 15;

    /// <summary>Who has felt that somebody comes after all.</summary>
    static readonly HashSet<UnitBattleInterface> met = [];

    static BoldGuests() => Host.AtEnd(static () => clock = null);

    [After(typeof(CharacterService.Service))]
    sealed class Service() : BattleService(Begin, End);

    static void Begin()
    {
        if (ModeService.ModeType != ModeType.Campaign || !ModeService.ModeGamePlay.Rules.HasLuck || ModeService.CurrentStage < first) return;
        battle.Begin(EventGamePlayManager);
        foreach (var (stat, _, bonus) in boldest) LastingBonuses.Add(nameof(BoldGuests), static unit => unit is EnemyDataContainer && !BattleManager.IsBoss(unit) && !met.Contains(unit), stat, bonus);
    }

    static void End()
    {
        battle.End();
        Rest();
    }

    static void StartNight()
    {
        // the first two nights only show who comes
        if (ModeService.CurrentWave < 2) return;
        clock = ThreadService.IntervalInBattle(clock, look, "guests to whom nobody comes").Subscribe(Look).Start();
    }

    static void Rest()
    {
        clock?.Dispose();
        met.Clear();
        Leave(0);
    }

    static void Look()
    {
        if (BattleManager.mainHero is not { isDie: false } hero || RidersLuck.IsAbout(lately) || alone > patient + grows + lasts) Leave(0);
        // nobody is sent away from a crowd around him
        else if (ChasedHero.IsSurrounded(hero)) return;
        // who has noticed it does not forget it at the keep
        else if (alone < patient ? IsWanted(hero) : IsSaid()) Leave(alone + look);
    }

    /// <summary>Before he has read it nobody gets any bolder.</summary>
    static bool IsSaid()
    {
        if (isSaid && Time.Now < next || BossWords.IsRead) return isSaid;
        BossWords.Tell(Texts.Get("battle", "nobody_comes"), BossTrick.lost);
        next = Time.Now + again;
        return isSaid = true;
    }

    static void Struck(TakeDamageBaseDelivery hit) { if (alone >= patient && hit.GetAttacker() is HeroDataContainer && met.Add(hit.defender)) LastingBonuses.GiveTo(hit.defender); }

    static bool IsNear(UnitBattleInterface guest, UnitBattleInterface? other) => other != null && Vector2.Distance(guest.UnitTransform.Position, other.UnitTransform.Position) <= near;

    /// <summary>Somewhere else a guest has found somebody, or something, to strike: near neither to him nor to whom he strikes.</summary>
    static bool IsWanted(HeroDataContainer hero) =>
        BattleManager.enemyList.Exists(guest => guest.GetTargetToAttack() != null && !IsNear(guest, hero) && !IsNear(guest, hero.GetTargetToAttack()));

    /// <summary>Alone, for so many seconds by now.</summary>
    static void Leave(float seconds)
    {
        alone = seconds;
        isSaid &= alone > 0;
        foreach (var (_, most, bonus) in boldest) bonus.Value = most * Math.Clamp((alone - patient) / grows, 0, 1);
    }
}
