namespace Lanternhold;

/// <summary>
/// The switch of the hero's call. It comes with the first soldiers. It is off and locked from the end of a night until the new day has begun.
/// Who is called follows and does not fight. So they are let loose where there is something to fight, and come again when that is over, or when it is pressed:
/// he rides, they follow; he fights, they fight. While only some follow, a press fetches the others, wherever they are. Whoever presses it without a thought loses nothing by it.
/// </summary>
public sealed class LureContainer : BattleListener
{
    const float locked = .55f;

    /// <summary>Seconds of a fight until it is theirs, too; who rides on leads them past it for a while. And of peace until they follow again.</summary>
    const float fights = .7f, passes = 2.5f, rests = 1;

    /// <summary>They gather first: so many seconds he waits for the last.</summary>
    const float gathers = 3;

    /// <summary>Whom he wants out of a fight he keeps with him for so many seconds more.</summary>
    const float keeps = 4;

    static Toggle? horn;

    LureLesson lesson = null!;
    double called;
    (bool IsLoose, int Following, int All)? told;

    /// <summary>For how long there has been a fight while they follow, or none while they are loose.</summary>
    float lasts;

    /// <summary>Those who followed him into the fight that goes on, or are to come from elsewhere.</summary>
    List<TroopsDataContainer>? loose;

    [Field(Required = true)] public Toggle toggle = null!;

    /// <summary>How many follow, and how many there are; while they fight, that a press has them follow again.</summary>
    [Field(Required = true)] public Text count = null!;

    /// <summary>Lies behind the switch when it should be pressed.</summary>
    [Field(Required = true)] public Element callLight = null!;

    static LureContainer() => Host.AtEnd(static () => horn = null);

    /// <summary>The soldiers are the hero's, also while he has let them loose.</summary>
    public static bool IsCalling => horn is { on: true };

    public override void OnCreate()
    {
        lesson = new(horn = toggle, callLight);
        toggle.Changed = Change;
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
            Object.SetActive(false);
        });
    }

    void Appear()
    {
        if (toggle.Object.ActiveSelf) return;
        toggle.Object.SetActive(true);
        toggle.Object.Swell(1.3f, .5f);
    }

    /// <summary>Nobody has pressed it.</summary>
    void TurnOff() => (loose, toggle.on) = (null, false);

    void Change(bool isOn)
    {
        lesson.Hush();
        if (isOn) Call();
        // out of a fight they come, and so do those whom he has not met yet
        else if (loose != null || HeroLure.Others is { Count: > 0 })
        {
            loose ??= HeroLure.Others;
            (toggle.on, lasts) = (true, -keeps);
        }
        else
        {
            EventGamePlayManager.Emit(EventName.GamePlay.TroopsLeft);
            EventGamePlayManager.Emit(EventName.GamePlay.EndLure);
        }
        if (isOn && BattleManager.IsNight) SoundManager.PlaySoundGamePlay("come_here");
    }

    void Call()
    {
        EventGamePlayManager.Emit(EventName.GamePlay.OnLure);
        foreach (var troop in loose ?? []) if (BattleManager.allyList.Contains(troop)) HeroLure.Call(troop);
        (loose, lasts, called) = (null, 0, Time.Now);
    }

    public override void OnFrame()
    {
        lesson.Step();
        if (!toggle.on) return;
        var isLed = Count() > 0;
        if (isLed) LureLesson.Learn();
        if (!BattleManager.IsNight || BattleManager.mainHero is not { } hero) return;
        // while a boss is about to strike they stay with the hero, who leads them out of it
        var isFight = BattleManager.IsDie(hero) || HeroLure.IsFight(hero) && !BossMark.Shown.Exists(static mark => !mark.IsGoal);
        lasts = isFight == (loose == null) ? lasts + Time.Delta : 0;
        if (loose != null)
        {
            if (lasts >= rests) Call();
        }
        else if (isLed && lasts >= (Joystick.IsRiding ? passes : fights) && (Time.Now > called + gathers || HeroLure.AreThere(hero))) LetLoose(hero);
    }

    /// <summary>Who is too far away to hear it is missing in the first number: the hero has to ride past him.</summary>
    int Count()
    {
        var (following, all) = (0, 0);
        foreach (var troop in BattleManager.allyList)
        {
            if (!HeroLure.CanFollow(troop)) continue;
            all++;
            if (troop.move is { IsLuring: true }) following++;
        }
        if ((loose != null, following, all) is var now && now != told)
        {
            told = now;
            count.text = loose != null ? Texts.Get("battle", "follow") : $"{following}/{all}";
        }
        return following;
    }

    void LetLoose(UnitBattleInterface hero)
    {
        (loose, lasts) = (BattleManager.allyList.FindAll(static troop => troop.move is { IsLuring: true }), 0);
        EventGamePlayManager.Emit(EventName.GamePlay.EndLure);
        toggle.Object.Swell(1.3f, .5f);
        SoundManager.PlaySoundGamePlay("at_them");
        if (!BattleManager.IsDie(hero)) ChattingService.ShowDialog(hero.View.Place(UnitView.ChattingPoint), "at_them", View.Over + 50, 1.5f);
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
