namespace Lanternhold;

/// <summary>
/// Guests are on their way to a house, or tear it down, while the hero looks after a boss. In a pause between two tricks, with no crowd at the keep, he reads who does, and arrows lead there:
/// when nobody guards it, it would really fall, and he can be there in time. Bosses leave him that.
/// </summary>
static class Raid
{
    /// <summary>So often a night he is called, so many seconds after the last time, and for so many of them.</summary>
    const int most = 2;
    const float pause = 15, calls = 8;

    /// <summary>So many seconds before the first of them are there he is called, and so many before it falls he has to be; whoever needs longer than that to tear it down may be stopped by others.</summary>
    const float ahead = 8, left = 4, harmless = 30;

    /// <summary>From so near the hero sees for himself, and is there; and from so near soldiers guard it.</summary>
    const float sight = 6, there = 4, guard = 5;

    static int told;
    static double silent, until;
    static UnitBattleInterface? robber;

    static readonly Listeners battle = new() { { EventName.GamePlay.FinishNight, Forget } };

    sealed class Service() : BattleService(static () => battle.Begin(EventGamePlayManager), static () =>
    {
        battle.End();
        Forget();
    });

    static void Forget() => (told, silent, until, robber) = (0, 0, 0, null);

    /// <summary>Bosses wait: he is on his way, or drives them off.</summary>
    public static bool GivesTime => Time.Now < until;

    /// <summary>To whom the hero is called, until he is there.</summary>
    public static UnitBattleInterface? Robber => GivesTime && IsPause && !BattleManager.IsDie(robber) && !IsNear(BattleManager.mainHero, robber!, there) ? robber : null;

    static bool IsPause => !Siege.IsOn && !BossTrick.IsAnyOn;

    static bool IsNear(UnitBattleInterface? one, UnitBattleInterface other, float within) => !BattleManager.IsDie(one) && Vector2.Distance(one.UnitTransform.Position, other.UnitTransform.Position) < within;

    /// <summary>From time to time.</summary>
    public static void Watch()
    {
        if (told == most || Time.Now < silent || !IsPause || BattleManager.IsDie(BattleManager.mainHero) || !BattleManager.enemyList.Exists(BattleManager.IsBoss)) return;
        foreach (var house in BattleManager.buildings)
        {
            if (BattleManager.IsDie(house) || !house.IsTown() || IsNear(BattleManager.mainHero, house, sight) || First(house) is not { } first) continue;
            (robber, told, silent, until) = (first, told + 1, Time.Now + pause, Time.Now + calls);
            BossWords.Cry(Texts.Get("battle", "houses_cry", Texts.Get("unit", $"unit_{first.UnitId}")), static () => Robber != null);
            SoundManager.PlaySoundGamePlay("houses_attacked");
            return;
        }
    }

    /// <summary>The first of those who would tear it down, if the hero can still come before that.</summary>
    static UnitBattleInterface? First(UnitBattleInterface house)
    {
        var (first, comes, bites, place) = ((UnitBattleInterface?)null, ahead, 0f, house.UnitTransform.Position);
        foreach (var guest in BattleManager.enemyList)
        {
            if (BattleManager.IsBoss(guest) || (guest.GetTargetToAttack() ?? guest.GetDetectTarget()) != house) continue;
            var away = guest.GetTargetToAttack() == house ? 0 : Vector2.Distance(guest.UnitTransform.Position, place) / Math.Max(.1f, guest.GetStat(RPGStatType.MoveSpeed));
            if (away >= ahead) continue;
            bites += guest.GetStat(RPGStatType.Attack) * guest.GetStat(RPGStatType.AttackSpeed);
            if (first == null || away < comes) (first, comes) = (guest, away);
        }
        if (first == null || house.CurrentHealth / bites is var lasts && lasts > harmless || BattleManager.allyList.Exists(one => IsNear(one, house, guard))) return null;
        var hero = BattleManager.mainHero!;
        return Vector2.Distance(hero.UnitTransform.Position, place) / hero.GetStat(RPGStatType.MoveSpeed) + left < comes + lasts ? first : null;
    }
}
