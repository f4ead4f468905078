namespace Lanternhold;

/// <summary>
/// The switch of the hero's call. It comes with the first soldiers. It is off and locked from the end of a night until the new day has begun.
/// Who is called follows and does not fight. So it goes off by itself where there is something to fight: he rides, they follow; he fights, they fight.
/// Whoever presses it without a thought loses nothing by it.
/// </summary>
public sealed class LureContainer : BattleListener
{
    const float locked = .55f;

    /// <summary>Kept: somebody has followed him; in how many nights he was told of it before.</summary>
    const string used = "call_used", told = "call_told";

    /// <summary>Seconds for which the light stays at the switch, and after which he may be shown it again in the same night.</summary>
    const float shown = 6, pause = 20;

    /// <summary>The moment to be told: a soldier is so near that he comes soon, and the Gloam so near to him, but not upon him.</summary>
    const float hears = 9.6f, comes = 15, tooLate = 2.5f;

    /// <summary>Seconds of a fight until it is theirs, too; who rides on leads them past it for a while.</summary>
    const float fights = .7f, passes = 2.5f;

    /// <summary>They gather first: so near all of them are there, and so many seconds he waits for the last.</summary>
    const float there = 3.5f, gathers = 3;

    /// <summary>So near the Gloam is a fight, whomever it wants.</summary>
    const float near = 4;

    bool isGone, isTold, isByItself;
    int shownCount = -1;
    double nextShow, litUntil, began;
    float stands, rides;

    [Field(Required = true)] public Toggle toggle = null!;

    /// <summary>How many follow, and how many there are.</summary>
    [Field(Required = true)] public Text count = null!;

    /// <summary>Lies behind the switch when it should be pressed.</summary>
    [Field(Required = true)] public Element callLight = null!;

    public override void OnCreate()
    {
        toggle.Changed = IsOn;
        toggle.Object.SetActive(false);
        callLight.Object.SetActive(false);
        Hear(EventName.GamePlay.TroopsSpawn, Appear);
        Hear(EventName.GamePlay.AfterInitGamePlay, () => BattleManager.BattleCustom.UpdateCanRally += EnableToggle);
        Hear(EventName.GamePlay.StartNight, () => (isTold, nextShow) = (false, 0));
        Hear(EventName.GamePlay.FinishNight, () => EnableToggle(false));
        Hear(EventName.GamePlay.StartDay, () => Unlock().Forget("The hero's call"));
        Hear(EventName.GamePlay.DisableLure, () =>
        {
            TurnOff();
            isGone = true;
            toggle.Object.SetActive(false);
        });
    }

    void Appear()
    {
        if (isGone || toggle.Object.ActiveSelf) return;
        toggle.Object.SetActive(true);
        toggle.Object.Swell(1.3f, .5f);
    }

    /// <summary>Nobody has pressed it.</summary>
    void TurnOff()
    {
        isByItself = true;
        toggle.on = false;
        isByItself = false;
    }

    void IsOn(bool isOn)
    {
        if (!isOn) EventGamePlayManager.Emit(EventName.GamePlay.TroopsLeft, !isByItself);
        EventGamePlayManager.Emit(isOn ? EventName.GamePlay.OnLure : EventName.GamePlay.EndLure);
        (stands, rides, litUntil, began) = (0, 0, 0, Time.Now);
        if (isOn && BattleManager.IsNight) SoundManager.PlaySoundGamePlay("come_here");
    }

    public override void OnFrame()
    {
        var isLit = Time.Now < litUntil;
        if (callLight.Object.ActiveSelf != isLit) callLight.Object.SetActive(isLit);
        if (isLit) callLight.Object.LocalScale = Vector2.One * (1 + .2f * MathF.Sin((float)(litUntil - Time.Now) * MathF.Tau));
        if (!toggle.on)
        {
            Teach();
            return;
        }
        if (Count() > 0) Lead();
    }

    /// <summary>Who is too far away to hear it is missing in the first number: the hero has to ride past him.</summary>
    int Count()
    {
        var (following, all) = (0, 0);
        foreach (var troop in BattleManager.allyList)
        {
            if (BattleManager.IsNight && BattleManager.IsDie(troop) || BattleManager.listTroopNotAbleToLure.Contains(troop)) continue;
            all++;
            if (troop.move is { IsLuring: true }) following++;
        }
        if (following * 1000 + all != shownCount) count.text = $"{following}/{all}";
        shownCount = following * 1000 + all;
        return following;
    }

    // ---- he follows, he fights

    void Lead()
    {
        if (Preferences.GetInt(used) == 0) Preferences.Set(used, 1);
        if (!BattleManager.IsNight || BattleManager.mainHero is not { } hero) return;
        var isFight = IsFight(hero);
        stands = isFight && !Joystick.IsRiding ? stands + Time.Delta : 0;
        rides = isFight ? rides + Time.Delta : 0;
        if (BattleManager.IsDie(hero) || (stands >= fights || rides >= passes) && (Time.Now > began + gathers || AreThere(hero))) LetLoose(hero);
    }

    static bool AreThere(UnitBattleInterface hero)
    {
        foreach (var troop in BattleManager.allyList)
            if (troop.move is { IsLuring: true } && Vector2.Distance(troop.UnitTransform.Position, hero.UnitTransform.Position) > there) return false;
        return true;
    }

    /// <summary>He strikes, somebody is upon him, or a house is beaten.</summary>
    static bool IsFight(UnitBattleInterface hero)
    {
        if (hero.GetTargetToAttack() != null || BattleManager.IsLastFew) return true;
        foreach (var enemy in BattleManager.enemyList)
        {
            if (BattleManager.IsDie(enemy)) continue;
            if (enemy.GetTargetToAttack() is BuildingDataContainer || Vector2.Distance(enemy.UnitTransform.Position, hero.UnitTransform.Position) < near) return true;
        }
        return false;
    }

    void LetLoose(UnitBattleInterface hero)
    {
        TurnOff();
        toggle.Object.Swell(1.3f, .5f);
        SoundManager.PlaySoundGamePlay("at_them");
        if (!BattleManager.IsDie(hero)) ChattingService.ShowDialog(hero.View.Place(UnitView.ChattingPoint), "at_them", View.Over + 50, 1.5f);
    }

    // ---- who has never blown it

    /// <summary>
    /// Shown in the moment in which it helps: soldiers hear him, and the Gloam comes. Who has let one such night pass sees the hero do it.
    /// </summary>
    void Teach()
    {
        if (Time.Now < nextShow || !toggle.Object.ActiveSelf || !toggle.interactable || !BattleManager.IsNight || Preferences.GetInt(used) != 0) return;
        nextShow = Time.Now + .25;
        if (BattleManager.mainHero is not { } hero || BattleManager.IsDie(hero) || IsFight(hero) || !IsMoment(hero)) return;
        (nextShow, litUntil) = (Time.Now + pause, Time.Now + shown);
        toggle.Object.Swell(1.3f, .5f);
        UILoader.ShowNotificationWithIcon(Texts.Get("battle", "call_first"), "horn");
        if (!isTold) Preferences.Set(told, Preferences.GetInt(told) + 1);
        isTold = true;
        if (Preferences.GetInt(told) > 1) toggle.on = true;
        else EventGamePlayManager.Emit(EventName.GamePlay.ShowLure);
    }

    static bool IsMoment(UnitBattleInterface hero)
    {
        foreach (var troop in BattleManager.allyList)
        {
            var at = troop.UnitTransform.Position;
            if (troop.BuildingSpawnUniqueId == 0 || BattleManager.IsDie(troop) || Vector2.Distance(at, hero.UnitTransform.Position) > hears) continue;
            foreach (var enemy in BattleManager.enemyList)
                if (!BattleManager.IsDie(enemy) && Vector2.Distance(enemy.UnitTransform.Position, at) is > tooLate and < comes) return true;
        }
        return false;
    }

    void EnableToggle(bool isEnable)
    {
        TurnOff();
        toggle.interactable = isEnable;
        toggle.opacity = isEnable ? 1 : locked;
    }

    async Task Unlock()
    {
        await Wait.Seconds(2, Clock.Unscaled, WhileAlive);
        if (BattleManager.BattleCustom.CanRally) (toggle.interactable, toggle.opacity) = (true, 1);
    }
}
