namespace Lanternhold;

/// <summary>
/// Guests are on their way to a house, or tear it down, before a boss comes or while the hero looks after him. In a pause between two tricks, with no crowd at the keep or announced there, he reads which one, and arrows lead there:
/// when nobody guards it, it would really fall, and he can be there in time. Until it is saved or lost nobody asks him for anything else.
/// With some a star would go: to those he is called in any last night, also from the keep, with its banner.
/// </summary>
public static class Raid
{
    /// <summary>Once to each house before a boss, and once beside him, he is called, and has so many seconds to set out; and those of the player's for which a boss behind a shield lets the call be heard.</summary>
    const float calls = 8, heard = 2.5f;

    /// <summary>So many seconds before the first of them are there he is called, and so many before it falls he has to be; whoever needs longer than that to tear it down may be stopped by others.</summary>
    const float ahead = 8, left = 4, harmless = 30;

    /// <summary>From so near the hero sees for himself, and is there; and from so near soldiers guard it; who has let more of it go than that does not hold it.</summary>
    const float sight = 6, there = 4, guard = 5, unhurt = .8f;

    /// <summary>And from so near they come to its help.</summary>
    const float helps = 12;

    static bool isTold;

    /// <summary>To which houses he was called, and when he could be there.</summary>
    static readonly Dictionary<(UnitBattleInterface House, bool IsForStar), double> known = [];
    static double until, hears;

    /// <summary>Whether a star goes with so many more ruins: who counts them says it.</summary>
    public static Func<int, bool> CostsStar { get; set; } = static _ => false;
    static bool isForStar;

    /// <summary>The day before a boss has marked that house: another one calls nobody before it is really hurt, since somebody will stop those who come for it.</summary>
    public static Func<UnitBattleInterface, bool> IsMarked { get; set; } = static _ => true;

    /// <summary>One goes with the next ruin, or if all fall that are in danger now.</summary>
    public static bool IsAtStake { get; private set; }

    /// <summary>When the house falls to which he is called.</summary>
    static double falls;
    static UnitBattleInterface? robber;

    /// <summary>The house that he was called to, until whoever wanted it is in bed, or nobody can save it any more.</summary>
    static UnitBattleInterface? house;

    /// <summary>Who has put the last of those to bed who wanted it.</summary>
    static UnitBattleInterface? saver;

    static readonly Listeners battle = new() { { EventName.GamePlay.FinishNight, Forget }, { EventName.GamePlay.LastHit, static last => { if (house != null && last.Defender == robber) saver = last.Attacker; } } };

    sealed class Service() : BattleService(static () => battle.Begin(EventGamePlayManager), static () =>
    {
        battle.End();
        Forget();
    });

    static void Forget()
    {
        (isTold, isForStar, IsAtStake, until, hears, robber, house, saver, dear) = (false, false, false, 0, 0, null, null, null, null);
        known.Clear();
        preys.Clear();
    }

    /// <summary>Bosses wait, and who has learned from them: he may still set out, is on his way, or drives them off.</summary>
    public static bool GivesTime => house != null && (Time.Now < until || IsOnHisWay || IsNear(BattleManager.mainHero, house, sight));

    /// <summary>He reads it just now, or has set out: also who is beside a boss behind a shield can ride off.</summary>
    public static bool IsHeard => house != null && (SkillClock.Now < hears || IsOnHisWay);

    static bool IsOnHisWay => BossTrick.Bound is { } goal && !IsNear(BattleManager.mainHero, house!, sight) && Vector2.Distance(goal, house!.UnitTransform.Position) < Vector2.Distance(BossTrick.HeroPlace, house.UnitTransform.Position);

    /// <summary>He can't set out: frost or a guest holds him where he is.</summary>
    static bool IsHeroHeld => EffectInGameService.IsCC(BattleManager.mainHero);

    /// <summary>Somebody asks the hero for something, or holds him: until he can come a house holds out, but beside a boss only the one to which he was called.</summary>
    public static bool Waits(UnitBattleInterface building) => (BossTrick.HoldsHero || IsHeroHeld) && (!BattleManager.IsBossThere || building == house) || Holds(building) > 0;

    /// <summary>A house or a tower with which a star goes, or what spares the keep, loses a little, and then holds out until he was called and could be there: for so many seconds more, unless he answers nobody.</summary>
    static double Holds(UnitBattleInterface building) => BossTrick.IsAnyIgnored || building.CurrentHealth >= unhurt * building.MaxHealth || !IsAtStake && !IsDear(building) ? 0 : IsKnown(building, IsAtStake) ? Math.Max(0, known[(building, IsAtStake)] - Time.Now) : left;

    /// <summary>Which still stands long after he could have been there was saved: for a star he is called anew.</summary>
    static bool IsKnown(UnitBattleInterface building, bool isForStar) => known.TryGetValue((building, isForStar), out var comes) && (!isForStar || Time.Now < comes + harmless);

    /// <summary>A star goes with the house to which he is called: until it is saved or lost nothing matters more, since light comes back and houses don't.</summary>
    public static bool IsForStar => isForStar && house != null;

    /// <summary>The house to which he is called, and in how many seconds it falls, until he is there.</summary>
    public static (UnitBattleInterface House, UnitBattleInterface By, int Seconds)? Called => Robber is { } by ? (house!, by, (int)Math.Clamp(Math.Ceiling(falls - Time.Now), 1, harmless)) : null;

    /// <summary>The same, if a star goes with it.</summary>
    public static (UnitBattleInterface House, UnitBattleInterface By, int Seconds)? Star => IsForStar ? Called : null;

    /// <summary>To whom the hero is called, until he is there.</summary>
    public static UnitBattleInterface? Robber => (IsForStar || GivesTime) && IsPause(IsForStar) && !BattleManager.IsDie(robber) && !IsNear(BattleManager.mainHero, robber!, there) ? robber : null;

    /// <summary>Where arrows lead: to the house, and there to him.</summary>
    public static UnitBattleInterface? Goal => Robber is not { } by ? null : house is { } prey && !BattleManager.IsDie(prey) && !IsNear(by, prey, sight) ? prey : by;

    static bool IsPause(bool isForStar) => (isForStar || !Siege.IsOn && Siege.Next == null) && !Audience.IsAll && !BossTrick.IsAnyOn && !Lessons.IsOn;

    static bool IsNear(UnitBattleInterface? one, UnitBattleInterface other, float within) => !BattleManager.IsDie(one) && Vector2.Distance(one.UnitTransform.Position, other.UnitTransform.Position) < within;

    static UnitBattleInterface? Prey(UnitBattleInterface guest) => guest.GetTargetToAttack() ?? guest.GetDetectTarget();

    static float Speed(UnitBattleInterface guest) => guest.GetStat(RPGStatType.MoveSpeed) * (guest.UnitId.Is(UnitTag.Fly) ? EnemyFlyMove.Pace : 1);

    /// <summary>What tonight's boss dreads, the highest of each kind: with it goes what it spares the keep, so it is as dear as a house that holds a star.</summary>
    public static bool IsDear(UnitBattleInterface building) => BattleManager.IsNight && (dear ??= BattleManager.IsKept || BattleManager.IsBossThere ? [.. Dreads] : null)?.Contains(building) == true;
    static List<UnitBattleInterface>? dear;

    static IEnumerable<UnitBattleInterface> Dreads => ModeService.Bosses.SelectMany(UnitTags.DreadsOf).Select(static kind => BossActs.Best(kind)).OfType<UnitBattleInterface>();

    /// <summary>It is over when nobody wants the house any more, which is read, whoever has saved it, or when he would come too late.</summary>
    static void Follow()
    {
        if (house == null) return;
        if (!BattleManager.IsDie(house))
        {
            if (BattleManager.IsDie(robber)) robber = BattleManager.enemyList.Find(static guest => !BattleManager.IsBoss(guest) && Prey(guest) == house);
            var (_, comes, lasts, _) = Danger(house);
            falls = Time.Now + Holds(house) + comes + lasts;
            if (robber != null && (IsNear(BattleManager.mainHero, house, sight) || Time.Now + Ride(house) < falls)) return;
            if (robber == null) BossWords.Tell(Saved(house), BossTrick.saved);
        }
        (house, robber, saver, isForStar) = (null, null, null, false);
    }

    /// <summary>And by whom, if it was another building or its soldiers.</summary>
    static string Saved(UnitBattleInterface house) => saver != null && BattleManager.HomeOf(saver) is { } by && by.Is(UnitTag.Building) && by != house
        ? Texts.Get("battle", "wish_saved_by", Compass.NameOf(house), Texts.Get("building", $"building_name_{by.UnitId}")) : Texts.Get("battle", "wish_saved", Compass.NameOf(house));

    /// <summary>Seconds that he needs to get there.</summary>
    static float Ride(UnitBattleInterface building) => Vector2.Distance(BossTrick.HeroPlace, building.UnitTransform.Position) / BattleManager.mainHero!.GetStat(RPGStatType.MoveSpeed);

    /// <summary>From time to time.</summary>
    public static void Watch()
    {
        // from then on he has all of his time
        if (house != null && IsHeroHeld) (until, hears) = (Time.Now + calls, SkillClock.Now + heard);
        Follow();
        IsAtStake = CostsStar(Math.Max(1, InDanger()));
        if (IsForStar || BattleManager.IsDie(BattleManager.mainHero)) return;
        var (isKept, star) = (BattleManager.IsKept, IsAtStake);
        // one house after the other: whom one turns round for has fallen before he is there
        if (!IsPause(star) || TwoRoads.Calls.Count > 0 || !star && (house != null || TwoRoads.IsDusk || !isKept && !BattleManager.IsBossThere)) return;
        foreach (var building in BattleManager.buildings)
        {
            if (house != null && building != house || !IsWanted(building) || !star && !IsDear(building) && (isTold || isKept && building.CurrentHealth >= unhurt * building.MaxHealth && !IsMarked(building)) || IsKnown(building, star) || !star && IsNear(BattleManager.mainHero, building, sight) || First(building) is not { } first) continue;
            (robber, house, isForStar, isTold, until, hears) = (first, building, star, isTold || !isKept, Time.Now + calls, SkillClock.Now + heard);
            known[(building, star)] = Time.Now + Ride(building);
            Follow();
            // else the banner says it
            if (!star || BattleManager.IsBossThere) BossWords.Cry(Texts.Get("battle", star ? "star_house" : "houses_cry", Compass.NameOf(building)), static () => GivesTime && Robber != null);
            SoundManager.PlaySoundGamePlay("houses_attacked");
            return;
        }
    }

    static bool IsWanted(UnitBattleInterface building) => !BattleManager.IsDie(building) && building.IsTown();

    /// <summary>So many would fall now if nobody came.</summary>
    static int InDanger()
    {
        var count = 0;
        preys.Clear();
        foreach (var guest in BattleManager.enemyList) if (Prey(guest) is { } prey) preys.Add(prey);
        foreach (var building in BattleManager.buildings) if (preys.Contains(building) && IsWanted(building) && Falls(building) != null) count++;
        return count;
    }

    /// <summary>What guests are after just now: to look at all of them for each building of a town takes long.</summary>
    static readonly HashSet<UnitBattleInterface> preys = [];

    /// <summary>The first of those who would tear it down, if the hero can still come before that: for a star it waits for him.</summary>
    static UnitBattleInterface? First(UnitBattleInterface building) => Falls(building) is var (first, seconds) && (IsAtStake || IsDear(building) || Ride(building) + left < seconds) ? first : null;

    /// <summary>Who tears it down if the hero doesn't come, and in how many seconds.</summary>
    static (UnitBattleInterface By, float Seconds)? Falls(UnitBattleInterface building)
    {
        var (first, comes, lasts, health) = Danger(building);
        if (first == null || lasts > harmless) return null;
        // who could put all of them to bed until then needs nobody: if some are slow he is called as soon as it is hurt. Before a boss thieves walk past all soldiers who were not posted against them
        var isHeld = building.CurrentHealth >= unhurt * building.MaxHealth && (first is EnemyDataContainer { Thirst: null } && IsGuarded(building) || TowersAt(building) * lasts + (first is EnemyDataContainer { Thirst: null } ? SoldiersFor(building, comes + lasts) : 0) > health);
        return isHeld ? null : (first, comes + lasts);
    }

    /// <summary>What soldiers take from guests there until it falls who have nobody else to strike: whoever is near sets out by himself.</summary>
    static float SoldiersFor(UnitBattleInterface building, float seconds)
    {
        var all = 0f;
        foreach (var one in BattleManager.allyList)
            if (IsNear(one, building, helps) && (one.GetTargetToAttack() is not EnemyDataContainer busy || Prey(busy) == building))
                all += Strikes(one) * Math.Max(0, seconds - Vector2.Distance(one.UnitTransform.Position, building.UnitTransform.Position) / Math.Max(.1f, Speed(one)));
        return all;
    }

    static bool IsGuarded(UnitBattleInterface building)
    {
        foreach (var one in BattleManager.allyList) if (IsNear(one, building, guard)) return true;
        return false;
    }

    /// <summary>What it takes from somebody in a second.</summary>
    public static float Strikes(UnitBattleInterface one) => one.GetStat(BattleManager.OwnStat(one, RPGStatType.Attack)) * one.GetStat(RPGStatType.AttackSpeed);

    /// <summary>What towers that reach as far as that building, and itself, take from guests there in a second.</summary>
    public static float TowersAt(UnitBattleInterface building)
    {
        var all = Strikes(building);
        foreach (var one in BattleManager.buildings) if (one != building && one.Is(UnitTag.Tower) && IsNear(one, building, one.GetStat(RPGStatType.AttackRange))) all += Strikes(one);
        return all;
    }

    /// <summary>Who gets there next, in how many seconds, how long it stands from then on, and what all of them can bear.</summary>
    static (UnitBattleInterface? First, float Comes, float Lasts, float Health) Danger(UnitBattleInterface building)
    {
        var (first, comes, bites, health, place) = ((UnitBattleInterface?)null, ahead, 0f, 0f, building.UnitTransform.Position);
        foreach (var guest in BattleManager.enemyList)
        {
            if (BattleManager.IsBoss(guest) || Prey(guest) != building) continue;
            var away = guest.GetTargetToAttack() == building ? 0 : Vector2.Distance(guest.UnitTransform.Position, place) / Math.Max(.1f, Speed(guest));
            if (away >= ahead) continue;
            (bites, health) = (bites + Strikes(guest), health + guest.CurrentHealth);
            if (first == null || away < comes) (first, comes) = (guest, away);
        }
        // however many bite, it falls no sooner than that
        return (first, comes, Math.Max(building.CurrentHealth / bites, HouseLimit.Lasts * building.CurrentHealth / building.MaxHealth), health);
    }

    /// <summary>How much is left of the time from the first alarm until it falls; null while nobody comes for it.</summary>
    public static float? Left(UnitBattleInterface building) => !BattleManager.IsDie(building) && Danger(building) is { First: not null } now ? Math.Min(1, (now.Comes + now.Lasts) / (ahead + HouseLimit.Lasts)) : null;
}
