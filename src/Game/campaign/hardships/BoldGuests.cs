namespace Lanternhold;

/// <summary>
/// The reverse of <see cref="RidersLuck"/>, in Easy from the first stage on in which two roads want the hero: while some guests strike at something far away, and he neither fights nor sets out, they notice that nobody comes.
/// He reads it, and arrows lead there; from then on they hit harder from second to second, and mind blows less. Whoever has felt a blow of his is as ever, so what he strikes falls. It is over as soon as he rides out. Who rides, has answered a boss or has fallen knows nothing of it, and no night takes more by it than the day has foretold.
/// </summary>
static class BoldGuests
{
    const int first = 102003;

    /// <summary>Seconds from one look to the next; for which they wait for him before they say so; from then on until they are as bold as they get; and for which they stay so, since no night may last for ever.</summary>
    const float look = .5f, patient = 6, grows = 8, lasts = 45;

    /// <summary>Who has gone to another place within so many seconds may stay there.</summary>
    const float lately = 20;

    /// <summary>World units: he has enough to do while somebody strikes so near to him; and for so many seconds after a blow of his own.</summary>
    const float near = 7, rests = 3;

    /// <summary>Nobody is called away for so few.</summary>
    const int few = 2;

    /// <summary>What the boldest have more.</summary>
    static readonly (RPGStatType Stat, float Most, RPGStatModifier Bonus)[] boldest =
    [
        (RPGStatType.Attack, 2, new(RPGStatModType.BasePercent)), (RPGStatType.Defense, .8f, new(RPGStatModType.BaseAdd)), (RPGStatType.MeleeResistance, .8f, new(RPGStatModType.BaseAdd)),
        (RPGStatType.RangeResistance, .8f, new(RPGStatModType.BaseAdd)), (RPGStatType.ScaleUnit, .25f, new(RPGStatModType.BaseAdd)),
    ];

    static readonly Listeners battle = new()
    {
        { EventName.GamePlay.StartNight, StartNight }, { EventName.GamePlay.FinishNight, Rest }, { EventName.GamePlay.LoseInNight, Rest },
        { EventName.GamePlay.Struck, Struck },
    };
    static ProgressThread? clock;

    /// <summary>Seconds for which nobody has come.</summary>
    static float alone;

    /// <summary>When he last struck somebody, and who has felt since then that somebody comes after all.</summary>
    static double fought;
    static readonly HashSet<UnitBattleInterface> met = [];

    static bool isSaid;

    /// <summary>When he reads it again, so many seconds later.</summary>
    static double next;
    const float again = 15;

    static BoldGuests() => Host.AtEnd(static () => (clock, fought) = (null, 0));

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
        fought = 0;
        met.Clear();
        Leave(0);
    }

    static void Look()
    {
        if (BattleManager.IsKept || BattleManager.mainHero is not { isDie: false } hero || RidersLuck.IsAbout(lately) || alone > patient + grows + lasts) Leave(0);
        // whoever has read it and stays is not missed any less because somebody has come to him
        else if (Far(hero) is var nearest && (alone < patient ? nearest != null : IsSaid(nearest != null))) Leave(alone + look, nearest);
    }

    /// <summary>Before he has read it nobody gets any bolder, and he reads it only while they are alone.</summary>
    static bool IsSaid(bool isAlone)
    {
        if (!isAlone || isSaid && (Time.Now < next || Siege.Leads) || BossWords.IsRead) return isSaid;
        BossWords.Tell(Texts.Get("battle", "nobody_comes"), BossTrick.lost);
        next = Time.Now + again;
        return isSaid = true;
    }

    static void Struck(TakeDamageBaseDelivery hit)
    {
        if (hit.GetAttacker() is not HeroDataContainer) return;
        fought = Time.Now;
        if (alone >= patient && met.Add(hit.defender)) LastingBonuses.GiveTo(hit.defender);
    }

    /// <summary>The nearest of those who strike something far away from him, if they are some, and he has nothing else to do.</summary>
    static EnemyDataContainer? Far(HeroDataContainer hero)
    {
        if (Time.Now < fought + rests) return null;
        var strike = BattleManager.enemyList.FindAll(static guest => guest.GetTargetToAttack() != null);
        return strike.Count > few && strike.MinBy(Away) is { } nearest && Away(nearest) > near ? nearest : null;

        float Away(EnemyDataContainer guest) => Vector2.Distance(guest.UnitTransform.Position, hero.UnitTransform.Position);
    }

    /// <summary>Alone, for so many seconds by now.</summary>
    static void Leave(float seconds, UnitBattleInterface? nearest = null)
    {
        (alone, WayToFight.Missed) = (seconds, seconds > patient ? nearest : null);
        isSaid &= alone > 0;
        foreach (var (_, most, bonus) in boldest) bonus.Value = most * Math.Clamp((alone - patient) / grows, 0, 1);
    }
}
