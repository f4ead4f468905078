namespace Lanternhold;

/// <summary>
/// The switch of the hero's call. It comes with the first soldiers, and changes only when it is pressed; from the end of a night until the new day has begun it is off and locked.
/// Who is his follows and does not fight. So they are let loose where there is something to fight, and follow again when that is over: he rides, they follow; he fights, they fight.
/// </summary>
public sealed class LureContainer : BattleListener
{
    const float locked = .55f;

    /// <summary>Seconds of a fight until it is theirs, too; who rides on leads them past it for a while. And of peace until they follow again.</summary>
    const float fights = .7f, passes = 2.5f, rests = 1;

    /// <summary>They gather first: so many seconds he waits for the last.</summary>
    const float gathers = 3;

    /// <summary>After so many seconds whoever hears him has answered.</summary>
    const float answers = .4f;

    /// <summary>Until then a press still calls, though all are his by now: it was meant for the last who joined.</summary>
    double calls;

    static Toggle? horn;

    LureLesson lesson = null!;
    string follow = "", withYou = "";
    double called;
    (int Following, int All)? told;

    /// <summary>For how long there has been a fight while they follow, or none while they are loose.</summary>
    float lasts;

    [Field(Required = true)] public Toggle toggle = null!;

    /// <summary>How many are his, and how many there are.</summary>
    [Field(Required = true)] public Text count = null!;

    /// <summary>What a press calls for, until all are his; that they stay says the button beside it.</summary>
    [Field(Required = true)] public Text says = null!;

    /// <summary>Lies behind the switch when it should be pressed.</summary>
    [Field(Required = true)] public Element callLight = null!;

    static LureContainer() => Host.AtEnd(static () => horn = null);

    /// <summary>The soldiers are the hero's, also while they fight.</summary>
    public static bool IsCalling => horn is { on: true };

    public override void OnCreate()
    {
        lesson = new(horn = toggle, callLight);
        (toggle.Changed, toggle.Stays) = (Change, CallMissing);
        (follow, withYou) = (Texts.Get("battle", "follow"), Texts.Get("battle", "with_you"));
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
    void TurnOff() => toggle.on = false;

    /// <summary>Who presses again while some are missing wants those, too, wherever they are. Only when all are his, and the switch says so, he lets them go.</summary>
    bool CallMissing()
    {
        if (HeroLure.CallMissing()) calls = Time.Now + gathers;
        else if (Time.Now > calls) return false;
        (HeroLure.IsLoose, lasts, called) = (false, 0, Time.Now);
        SoundManager.PlaySoundGamePlay("come_here");
        return true;
    }

    void Change(bool isOn)
    {
        lesson.Hush();
        if (!isOn) EventGamePlayManager.Emit(EventName.GamePlay.TroopsLeft);
        EventGamePlayManager.Emit(isOn ? EventName.GamePlay.OnLure : EventName.GamePlay.EndLure);
        (lasts, called) = (0, Time.Now);
        if (!isOn || !BattleManager.IsNight) return;
        SoundManager.PlaySoundGamePlay("come_here");
        TellWhoHears().Forget("Who hears the call");
    }

    /// <summary>Soldiers come only from within the ring; where none of them is, it says so.</summary>
    async Task TellWhoHears()
    {
        await Wait.Seconds(answers, cancel: WhileAlive);
        if (toggle.on && BattleManager.IsNight && Count() == 0 && BattleManager.allyList.Exists(static troop => !BattleManager.IsDie(troop))) UILoader.ShowNotificationWithIcon(Texts.Get("battle", "call_far"), "horn");
    }

    public override void OnFrame()
    {
        lesson.Step();
        var isLed = toggle.on && Count() > 0;
        says.text = isLed && told is var (his, all) && his == all && Time.Now > calls ? withYou : follow;
        if (!toggle.on) return;
        if (isLed) LureLesson.Learn();
        if (!BattleManager.IsNight || BattleManager.mainHero is not { } hero) return;
        // while a boss is about to strike they stay with the hero, who leads them out of it
        var isFight = BattleManager.IsDie(hero) || HeroLure.IsFight(hero) && !BossMark.Shown.Exists(static mark => !mark.IsGoal);
        lasts = isFight == HeroLure.IsLoose ? 0 : lasts + Time.Delta;
        if (HeroLure.IsLoose)
        {
            if (lasts >= rests) (HeroLure.IsLoose, called) = (false, Time.Now);
        }
        else if (isLed && lasts >= (Joystick.IsRiding ? passes : fights) && (Time.Now > called + gathers || HeroLure.AreThere(hero))) LetLoose();
    }

    /// <summary>Who is too far away to hear it is missing in the first number: the hero has to ride past him.</summary>
    int Count()
    {
        var (his, all) = (0, 0);
        foreach (var troop in BattleManager.allyList)
        {
            if (!HeroLure.CanFollow(troop)) continue;
            all++;
            if (HeroLure.IsHis(troop)) his++;
        }
        if ((his, all) is var now && now != told)
        {
            if (his == all && told is (> 0 and var few, var many) && few < many && Time.Now > called + answers) calls = Time.Now + gathers;
            told = now;
            count.text = all == 0 ? "" : $"{his}/{all}";
        }
        return his;
    }

    static void LetLoose()
    {
        HeroLure.IsLoose = true;
        SoundManager.PlaySoundGamePlay("at_them");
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
