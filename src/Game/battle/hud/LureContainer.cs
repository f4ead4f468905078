namespace Lanternhold;

/// <summary>
/// The switch of the hero's call. It comes with the first soldiers, and changes only when it is pressed; from the end of a night until the new day has begun it is off and locked, and then as it was.
/// While it is on all soldiers are his, whoever comes later, too, but for those who have a post. He rides, they follow; he fights, they fight: <see cref="LureFight"/>.
/// </summary>
public sealed class LureContainer : BattleListener
{
    const float locked = .55f;

    double pressed = double.MinValue;

    /// <summary>It was on when the night ended, and these squads had come.</summary>
    bool goesOn;
    readonly HashSet<int> led = [];

    static Toggle? horn;

    readonly LureFight fight = new();
    LureLesson lesson = null!;
    string follow = "", withYou = "";
    (int His, int All, bool IsMissing)? told;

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
        (toggle.Changed, toggle.Stays) = (Change, Stays);
        (follow, withYou) = (Texts.Get("battle", "follow"), Texts.Get("battle", "with_you"));
        toggle.Object.SetActive(false);
        callLight.Object.SetActive(false);
        Hear(EventName.GamePlay.TroopsSpawn, Appear);
        Hear(EventName.GamePlay.AfterInitGamePlay, () => BattleManager.BattleCustom.UpdateCanRally += EnableToggle);
        Hear(EventName.GamePlay.StartNight, lesson.Begin);
        Hear(EventName.GamePlay.FinishNight, () =>
        {
            var isOn = toggle.on;
            led.Clear();
            foreach (var troop in BattleManager.allyList) if (HeroLure.IsHis(troop)) led.Add(troop.BuildingSpawnUniqueId);
            EnableToggle(false);
            goesOn = isOn;
        });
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
    void TurnOff() => toggle.on = goesOn = false;

    /// <summary>
    /// Two quick presses are one. Who misses somebody calls him, wherever he was left or told to stay.
    /// Only when all are with him, and the switch says so, he lets them go; but not by key, which always calls: beside it lies the one by which they stay.
    /// </summary>
    bool Stays()
    {
        if (FirstSight.IsNew(pressed)) return true;
        pressed = Time.UnscaledNow;
        if (!toggle.on)
        {
            CallAll().Forget("Who is called from his post");
            return false;
        }
        if (Muster.Missing is not { Count: > 0 } missing) return Input.IsByKeys;
        HeroLure.IsLoose = false;
        missing.ForEach(HeroLure.Call);
        fight.Begin();
        SoundManager.PlaySoundGamePlay("come_here");
        return true;
    }

    void Change(bool isOn)
    {
        lesson.Hush();
        if (!isOn) EventGamePlayManager.Emit(EventName.GamePlay.TroopsLeft);
        EventGamePlayManager.Emit(isOn ? EventName.GamePlay.OnLure : EventName.GamePlay.EndLure);
        fight.Begin();
        if (isOn && BattleManager.IsNight) SoundManager.PlaySoundGamePlay("come_here");
    }

    async Task CallAll()
    {
        await Wait.Frames(1, WhileAlive);
        if (toggle.on) Muster.Missing.ForEach(HeroLure.Call);
    }

    public override void OnFrame()
    {
        lesson.Step();
        var isLed = toggle.on && Count() > 0;
        says.text = isLed && told is { IsMissing: false } ? withYou : follow;
        if (!toggle.on) return;
        if (isLed) LureLesson.Learn();
        if (BattleManager.IsNight && BattleManager.mainHero is { } hero) fight.Step(hero, isLed);
    }

    /// <summary>Says how many follow.</summary>
    int Count()
    {
        if (Muster.Take() is var now && now != told)
        {
            told = now;
            count.text = now.All == 0 ? "" : $"{now.His}/{now.All}";
        }
        return now.His;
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
        if (!BattleManager.BattleCustom.CanRally) return;
        // who has followed in the night does so again, though he has a post to go back to
        var followers = BattleManager.allyList.FindAll(troop => led.Contains(troop.BuildingSpawnUniqueId) || !HeroLure.HasPost(troop));
        var isAgain = goesOn && !toggle.on && (followers.Count > 0 || BattleManager.allyList is []);
        (toggle.interactable, toggle.opacity, toggle.on) = (true, 1, toggle.on || isAgain);
        if (isAgain) followers.ForEach(HeroLure.Call);
    }
}
