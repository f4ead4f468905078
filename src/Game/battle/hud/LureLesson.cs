namespace Lanternhold;

/// <summary>
/// Shows the hero's call to who has never blown it, in the moment in which it helps: soldiers who hear him have nobody to fight, and a crowd comes by another road.
/// Who has let one such night pass sees the hero do it. In the night of a boss there is enough to look at.
/// </summary>
/// <param name="light">Lies behind the switch when it should be pressed.</param>
sealed class LureLesson(Toggle toggle, Element light)
{
    /// <summary>Kept: somebody has followed him (1), and fought beside him (2); in how many nights he was told of it before.</summary>
    const string used = "call_used", told = "call_told";

    /// <summary>Seconds for which the light stays at the switch, and after which he may be shown it again in the same night.</summary>
    const float shown = 6, pause = 20;

    /// <summary>The moment to be told: a soldier is so near that he comes soon, and so many are so near to the keep, on a side that is not his: seen from there, the cosine between him and them is less than that.</summary>
    const float hears = 9.6f, comes = 17, beside = .5f;
    const int crowd = 4;

    /// <summary>Above the hero's head.</summary>
    static readonly Vector2 above = new(0, 2.4f);

    bool isTold;
    double next, litUntil;

    /// <summary>A new night.</summary>
    public void Begin() => (isTold, next) = (false, 0);

    /// <summary>Somebody has pressed the switch.</summary>
    public void Hush() => litUntil = 0;

    /// <summary>Somebody follows the hero: no more is to be learned.</summary>
    public static void Learn() { if (Preferences.GetInt(used) == 0) Preferences.Set(used, 1); }

    public void Step()
    {
        var isLit = Time.Now < litUntil;
        if (light.Object.ActiveSelf != isLit) light.Object.SetActive(isLit);
        if (isLit) light.Object.LocalScale = Vector2.One * (1 + .2f * MathF.Sin((float)(litUntil - Time.Now) * MathF.Tau));
        if (toggle.on || Time.Now < next || !toggle.Object.ActiveSelf || !toggle.interactable || !BattleManager.IsNight || Preferences.GetInt(used) != 0) return;
        next = Time.Now + .25;
        if (BattleManager.mainHero is not { } hero || BattleManager.IsDie(hero) || HeroLure.IsFight(hero) || BattleManager.CheckBossContainInWave() || !IsMoment(hero)) return;
        (next, litUntil) = (Time.Now + pause, Time.Now + shown);
        toggle.Object.Swell(1.3f, .5f);
        UILoader.ShowNotificationWithIcon(Texts.Get("battle", "call_first"), "horn");
        if (!isTold) Preferences.Set(told, Preferences.GetInt(told) + 1);
        isTold = true;
        if (Preferences.GetInt(told) > 1) toggle.on = true;
        else EventGamePlayManager.Emit(EventName.GamePlay.ShowLure);
    }

    /// <summary>They are let loose in the first fight to which he has led them.</summary>
    public static void Thank(UnitBattleInterface hero)
    {
        if (Preferences.GetInt(used) > 1) return;
        Preferences.Set(used, 2);
        HeapStrike.Praise(Texts.Get("battle", "call_joined"), hero.UnitTransform.Position + above);
    }

    static bool IsMoment(UnitBattleInterface hero)
    {
        foreach (var troop in BattleManager.allyList)
        {
            if (troop.BuildingSpawnUniqueId == 0 || BattleManager.IsDie(troop) || troop.GetTargetToAttack() != null || !HeroLure.Hears(troop) || Vector2.Distance(troop.UnitTransform.Position, hero.UnitTransform.Position) > hears) continue;
            var (post, many) = ((troop.UnitTransform.Position - ModeService.CenterPoint).Direction(), 0);
            foreach (var enemy in BattleManager.enemyList)
                if (!BattleManager.IsDie(enemy) && enemy.UnitTransform.Position - ModeService.CenterPoint is var way && way.Length() < comes && Vector2.Dot(way.Direction(), post) < beside) many++;
            if (many >= crowd) return true;
        }
        return false;
    }
}
