namespace Lanternhold;

/// <summary>
/// The switch of the hero's call. It comes with the first soldiers, and is on while they are his; from the end of a night until the new day has begun it is off and locked, and then as it was.
/// One press calls all soldiers, but for who stands guard where no boss comes, and the next one sends them back. He rides, they follow; he fights, they fight: <see cref="LureFight"/>.
/// </summary>
public sealed class LureContainer : BattleListener
{
    const float locked = .55f;

    /// <summary>How fast its green light breathes.</summary>
    const float glows = 7;

    double pressed = double.MinValue;

    /// <summary>It was on when the night ended, and these squads had come.</summary>
    bool goesOn;
    readonly HashSet<int> led = [];

    static Toggle? horn;

    readonly LureFight fight = new();
    LureLesson lesson = null!;
    string follow = "", followAll = "", goBack = "";
    (int His, int All)? told;

    [Field(Required = true)] public Toggle toggle = null!;

    /// <summary>How many are his, and how many there are.</summary>
    [Field(Required = true)] public Text count = null!;

    /// <summary>What a press does: it calls them, or sends them back, home or to their flag. That they stay says the button beside it.</summary>
    [Field(Required = true)] public Text says = null!;

    /// <summary>Where they go then.</summary>
    [Field(Required = true)] public Image goal = null!;

    /// <summary>Lies behind the switch when it should be pressed.</summary>
    [Field(Required = true)] public Element callLight = null!;

    /// <summary>The same, in green, while a boss can be pulled out of the ground.</summary>
    [Field(Required = true)] public Element pulls = null!;

    static LureContainer() => Host.AtEnd(static () => horn = null);

    /// <summary>The soldiers are the hero's, also while they fight.</summary>
    public static bool IsCalling => horn is { on: true };

    public override void OnCreate()
    {
        lesson = new(horn = toggle, callLight);
        (toggle.Changed, toggle.Stays) = (Change, Press);
        // who points at it sees who would come
        toggle.Touch.Hint += static isShown => { if (isShown) EventGamePlayManager.Emit(EventName.GamePlay.ShowLure); };
        (follow, followAll, goBack) = (Texts.Get("battle", "follow"), Texts.Get("battle", "follow_all"), Texts.Get("battle", "go_back"));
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

    /// <summary>They follow since last night, which nobody may have noticed: the first press of the day still calls them, and sends nobody back.</summary>
    bool IsFromLastNight => goesOn && toggle.on && !BattleManager.IsNight;

    /// <summary>Nobody has pressed it.</summary>
    void TurnOff() => toggle.on = goesOn = false;

    /// <summary>The player presses it. Two quick presses are one. Where nobody is free those come by night who stand guard; by day and against thieves they stay, and he says so. Who is free again meanwhile comes as well, before all go back. The hero says how many come.</summary>
    bool Press()
    {
        if (FirstSight.IsNew(pressed)) return true;
        pressed = Time.UnscaledNow;
        var isPull = ChargeTrick.IsHornWanted;
        ChargeTrick.HearHorn();
        // that is for a moment, and changes nobody's order
        if (isPull)
        {
            FirstEffects.Say(says.text);
            SoundManager.PlaySoundGamePlay("come_here");
            return true;
        }
        var (missing, free) = (Muster.Missing, Muster.Free);
        var isFirst = IsFromLastNight;
        goesOn = false;
        if (toggle.on && free.Count == 0 && !isFirst)
        {
            FirstEffects.Say(says.text);
            EventGamePlayManager.Emit(EventName.GamePlay.TroopsHome);
            toggle.on = false;
            SoundManager.PlaySoundGamePlay("map_home");
            return true;
        }
        var coming = free.Count > 0 || !BattleManager.IsNight || BattleManager.IsKept ? free : missing;
        if (coming.Count == 0 && missing.Count > 0)
        {
            FirstEffects.Say(Texts.Get("battle", "some_coming", 0, missing.Count));
            return true;
        }
        if (toggle.on) SoundManager.PlaySoundGamePlay("come_here");
        FirstEffects.Say(coming.Count == 0 ? says.text : Texts.Get("battle", coming.Count < missing.Count ? "some_coming" : "all_coming", coming.Count, missing.Count - coming.Count));
        toggle.on = true;
        coming.ForEach(HeroLure.Call);
        return true;
    }

    /// <summary>They come without a press. Who guards his own hall goes on with that.</summary>
    public static void Call(List<TroopsDataContainer> coming)
    {
        if (horn is not { interactable: true }) return;
        if (!horn.on)
        {
            horn.on = true;
            BattleManager.allyList.ForEach(HeroLure.LetGo);
        }
        coming.ForEach(HeroLure.Call);
    }

    void Change(bool isOn)
    {
        lesson.Hush();
        told = null;
        EventGamePlayManager.Emit(isOn ? EventName.GamePlay.OnLure : EventName.GamePlay.EndLure);
        fight.Begin();
        if (isOn && BattleManager.IsNight) SoundManager.PlaySoundGamePlay("come_here");
    }

    public override void OnFrame()
    {
        lesson.Step();
        if (toggle.on) Lead();
        var (isBack, isPull, isMore, isFirst) = (HeroLure.IsAnyPostLeft, ChargeTrick.IsHornWanted, toggle.on && told is var (his, all) && his < all, IsFromLastNight);
        (says.text, goal.picture) = (isMore && !isPull ? followAll : !toggle.on || isPull || isFirst ? follow : goBack, isPull || isMore || isFirst ? "horn" : isBack ? "relic-flag" : "home");
        // also who has no soldiers
        if (isPull) Appear();
        pulls.Object.SetActive(isPull);
        if (isPull) pulls.opacity = .75f + .25f * MathF.Sin(glows * (float)Time.UnscaledNow);
    }

    void Lead()
    {
        var (wasLed, isLed) = (told is { His: > 0 }, Count() > 0);
        if (isLed) LureLesson.Learn();
        // all have got another order since
        else if (wasLed) TurnOff();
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
        var followers = BattleManager.allyList.FindAll(troop => led.Contains(troop.BuildingSpawnUniqueId));
        var isAgain = goesOn && !toggle.on && (followers.Count > 0 || BattleManager.allyList is []);
        (toggle.interactable, toggle.opacity, toggle.on) = (true, 1, toggle.on || isAgain);
        if (isAgain) followers.ForEach(HeroLure.Call);
    }
}
