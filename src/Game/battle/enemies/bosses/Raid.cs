namespace Lanternhold;

/// <summary>
/// Guests tear down a house while the hero looks after a boss. In a pause between two tricks, with no crowd at the keep, he reads who does, and arrows lead there:
/// when a part of it is gone, and the rest can still be saved.
/// </summary>
static class Raid
{
    /// <summary>So often a night he is called, so many seconds after the last time, and for so many of them.</summary>
    const int most = 2;
    const float pause = 15, calls = 8;

    /// <summary>With less of it left it will fall; with less than that he would come too late.</summary>
    const float begun = .8f, late = .35f;

    /// <summary>From so near the hero sees for himself, and is there.</summary>
    const float sight = 6, there = 4;

    static int told;
    static double silent, until;
    static UnitBattleInterface? robber;

    static readonly Listeners battle = new() { { EventName.GamePlay.BuildingHurt, Bite }, { EventName.GamePlay.FinishNight, Forget } };

    sealed class Service() : BattleService(static () => battle.Begin(EventGamePlayManager), static () =>
    {
        battle.End();
        Forget();
    });

    static void Forget() => (told, silent, until, robber) = (0, 0, 0, null);

    /// <summary>To whom the hero is called, until he is there.</summary>
    public static UnitBattleInterface? Robber => Time.Now < until && IsPause && !BattleManager.IsDie(robber) && !IsNear(BattleManager.mainHero, robber!, there) ? robber : null;

    static bool IsPause => !Siege.IsOn && !BossTrick.IsAnyOn;

    static bool IsNear(UnitBattleInterface? one, UnitBattleInterface other, float within) => !BattleManager.IsDie(one) && Vector2.Distance(one.UnitTransform.Position, other.UnitTransform.Position) < within;

    static void Bite(TakeDamageBaseDelivery hit)
    {
        var house = hit.defender;
        if (told == most || Time.Now < silent || house.Is(UnitTag.Castle) || house.Is(UnitTag.Wall) || house.Is(UnitTag.Gate) || house.CurrentHealth / house.MaxHealth is > begun or < late) return;
        if (hit.GetAttacker() is not { } by || BattleManager.IsBoss(by) || !IsPause || BattleManager.IsDie(BattleManager.mainHero) || !BattleManager.enemyList.Exists(BattleManager.IsBoss)) return;
        if (IsNear(BattleManager.mainHero, house, sight)) return;
        (robber, told, silent, until) = (by, told + 1, Time.Now + pause, Time.Now + calls);
        BossWords.Cry(Texts.Get("battle", "houses_cry", Texts.Get("unit", $"unit_{by.UnitId}")), static () => Robber != null);
        SoundManager.PlaySoundGamePlay("houses_attacked");
    }
}
