namespace Lanternhold;

/// <summary>
/// The switch of the hero's call. It comes with the first soldiers. It is off and locked from the end of a night until the new day has begun.
/// Who is called follows and does not fight. So they are let loose where there is something to fight, and called again when that is over:
/// he rides, they follow; he fights, they fight. Whoever presses it without a thought loses nothing by it.
/// </summary>
public sealed class LureContainer : BattleListener
{
    const float locked = .55f;

    /// <summary>Seconds of a fight until it is theirs, too; who rides on leads them past it for a while.</summary>
    const float fights = .7f, passes = 2.5f;

    /// <summary>They gather first: so many seconds he waits for the last.</summary>
    const float gathers = 3;

    /// <summary>And of peace until they follow again.</summary>
    const float rests = 1;

    LureLesson lesson = null!;
    bool isGone, isByItself, isLoose;
    int shownCount = -1;
    double began;
    float stands, rides, quiet;

    [Field(Required = true)] public Toggle toggle = null!;

    /// <summary>How many follow, and how many there are.</summary>
    [Field(Required = true)] public Text count = null!;

    /// <summary>Lies behind the switch when it should be pressed.</summary>
    [Field(Required = true)] public Element callLight = null!;

    public override void OnCreate()
    {
        lesson = new(toggle, callLight);
        toggle.Changed = IsOn;
        toggle.Object.SetActive(false);
        callLight.Object.SetActive(false);
        Hear(EventName.GamePlay.TroopsSpawn, Appear);
        Hear(EventName.GamePlay.AfterInitGamePlay, () => BattleManager.BattleCustom.UpdateCanRally += EnableToggle);
        Hear(EventName.GamePlay.StartNight, lesson.Begin);
        Hear(EventName.GamePlay.FinishNight, () => EnableToggle(false));
        Hear(EventName.GamePlay.StartDay, () => Unlock().Forget("The hero's call"));
        Hear(EventName.GamePlay.TroopsStay, TurnOff);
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
        Gather();
        lesson.Hush();
        if (isOn && BattleManager.IsNight) SoundManager.PlaySoundGamePlay("come_here");
    }

    public override void OnFrame()
    {
        lesson.Step();
        if (!toggle.on) return;
        var following = Count();
        if (isLoose) WaitForPeace();
        else if (following > 0) Lead();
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

    void Lead()
    {
        LureLesson.Learn();
        if (!BattleManager.IsNight || BattleManager.mainHero is not { } hero) return;
        var isFight = HeroLure.IsFight(hero);
        stands = isFight && !Joystick.IsRiding ? stands + Time.Delta : 0;
        rides = isFight ? rides + Time.Delta : 0;
        if (BattleManager.IsDie(hero) || (stands >= fights || rides >= passes) && (Time.Now > began + gathers || HeroLure.AreThere(hero))) LetLoose(hero);
    }

    void LetLoose(UnitBattleInterface hero)
    {
        (isLoose, quiet) = (true, 0);
        EventGamePlayManager.Emit(EventName.GamePlay.TroopsLeft, false);
        EventGamePlayManager.Emit(EventName.GamePlay.EndLure);
        toggle.Object.Swell(1.3f, .5f);
        SoundManager.PlaySoundGamePlay("at_them");
        // what a boss asks for is not talked over
        if (!BattleManager.IsDie(hero) && BossMark.Shown.Count == 0) ChattingService.ShowDialog(hero.View.Place(UnitView.ChattingPoint), "at_them", View.Over + 50, 1.5f);
    }

    /// <summary>The fight is over, and he rides on.</summary>
    void WaitForPeace()
    {
        quiet = BattleManager.mainHero is { } hero && !BattleManager.IsDie(hero) && !HeroLure.IsFight(hero) ? quiet + Time.Delta : 0;
        if (quiet < rests) return;
        Gather();
        EventGamePlayManager.Emit(EventName.GamePlay.OnLure);
    }

    void Gather() => (stands, rides, began, isLoose) = (0, 0, Time.Now, false);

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
