namespace Lanternhold;

/// <summary>
/// The horn of the hero. It comes with the first soldiers, and is on while they are his; from the end of a night until the new day has begun it is off and locked, and then as it was.
/// Each press calls: all soldiers who have nothing to do where they stand, and whoever has gone too far in a fight. Where some hold a road it asks for a moment whether the next press is to open that.
/// By night the button beside it sends them back, and does nothing else. He rides, they follow; he fights, they fight: <see cref="LureFight"/>.
/// </summary>
public sealed class LureContainer : BattleListener
{
    const float locked = .55f;

    double pressed = double.MinValue;

    /// <summary>It was on when the night ended, and these squads had come.</summary>
    bool goesOn;
    readonly HashSet<int> led = [];

    /// <summary>The number of the road that the next press opens, or 0; since when that is read beside the horn, and for how many seconds.</summary>
    int opens;
    double asked;
    const float asks = 5;

    static Toggle? horn;

    readonly LureFight fight = new();
    LureLesson lesson = null!;
    string more = "", shown = "";
    (int His, int All)? told;

    [Field(Required = true)] public Toggle toggle = null!;

    /// <summary>How many are his; or with a plus, how many more a press would call.</summary>
    [Field(Required = true)] public Text count = null!;

    /// <summary>Lies behind the horn when it should be pressed.</summary>
    [Field(Required = true)] public Element callLight = null!;

    /// <summary>The same, in red, while the next press opens a road.</summary>
    [Field(Required = true)] public Element opening = null!;

    /// <summary>By night it sends those who follow back: home, or to the flag from which they were called. By day "Stay" lies there.</summary>
    [Field(Required = true)] public Button goBack = null!;

    static LureContainer() => Host.AtEnd(static () => horn = null);

    /// <summary>The soldiers are the hero's, also while they fight.</summary>
    public static bool IsCalling => horn is { on: true };

    public override void OnCreate()
    {
        lesson = new(horn = toggle, callLight);
        (toggle.Changed, toggle.Stays) = (Change, Press);
        // who points at it sees who would come
        toggle.Touch.Hint += static isShown => { if (isShown) EventGamePlayManager.Emit(EventName.GamePlay.ShowLure); };
        goBack.Clicked = SendBack;
        Offer(false);
        // by day another button has its place
        HudRoom.Add(goBack);
        foreach (var part in (ReadOnlySpan<Element>)[toggle, callLight, opening, goBack]) part.Object.SetActive(false);
        Hear(EventName.GamePlay.TroopsSpawn, Appear);
        Hear(EventName.GamePlay.AfterInitGamePlay, () => BattleManager.BattleCustom.UpdateCanRally += EnableToggle);
        Hear(EventName.GamePlay.StartNight, () =>
        {
            lesson.Begin();
            goBack.Object.SetActive(toggle.Object.ActiveSelf);
        });
        Hear(EventName.GamePlay.FinishNight, () =>
        {
            var isOn = toggle.on;
            led.Clear();
            foreach (var troop in BattleManager.allyList) if (HeroLure.IsHis(troop)) led.Add(troop.BuildingSpawnUniqueId);
            EnableToggle(false);
            goesOn = isOn;
        });
        Hear(EventName.GamePlay.StartDay, () =>
        {
            goBack.Object.SetActive(false);
            Unlock().Forget("The hero's call");
        });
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
        goBack.Object.SetActive(NightAndDayManager.Instance is { isStartNight: true });
    }

    /// <summary>Nobody has pressed it.</summary>
    void TurnOff() => toggle.on = goesOn = false;

    /// <summary>The player presses it. Two quick presses are one. The hero says how many come, and how many stand guard.</summary>
    bool Press()
    {
        if (FirstSight.IsNew(pressed)) return true;
        pressed = Time.UnscaledNow;
        if (opens > 0)
        {
            // who presses on and on has not read it
            if (FirstSight.IsNew(asked, FirstSight.Surprise)) asked = Time.UnscaledNow;
            else Open(opens);
            return true;
        }
        var missing = BattleManager.allyList.FindAll(static troop => HeroLure.IsSoldier(troop) && !HeroLure.IsHis(troop));
        var coming = missing.FindAll(HeroLure.Hears);
        var guards = missing.Count - coming.Count;
        FirstEffects.Say(missing.Count == 0 ? Texts.Get("battle", "follow") : Texts.Get("battle", guards > 0 ? "some_coming" : "all_coming", coming.Count, guards));
        foreach (var guard in missing) if (!HeroLure.Hears(guard)) PoolService.Spawn("GamePlay/Misc/on_guard", guard.View.Place(UnitView.HpBarPoint).Position);
        if (BattleManager.IsNight) Ask();
        if (toggle.on || coming.Count > 0 || guards == 0) Blow(coming);
        return true;
    }

    void Blow(List<TroopsDataContainer> coming)
    {
        if (toggle.on) SoundManager.PlaySoundGamePlay("come_here");
        toggle.on = true;
        told = null;
        coming.ForEach(HeroLure.Call);
        HeroLure.Gather();
    }

    /// <summary>Seconds to read what the button means by night.</summary>
    const float reading = 1.5f;

    /// <summary>Somebody can be sent back.</summary>
    void Offer(bool isOn) => (goBack.interactable, goBack.opacity) = (isOn, isOn ? 1 : locked);

    void SendBack()
    {
        // he wanted them to stay where they are
        if (NightAndDayManager.HasJustTurned)
        {
            TooltipView.Show(goBack, Texts.Get("battle", "go_back"), "", reading);
            return;
        }
        FirstEffects.Say(Texts.Get("battle", "go_back"));
        EventGamePlayManager.Emit(EventName.GamePlay.TroopsHome);
        toggle.on = false;
        // that was about those who were to come
        if (opens > 0) TooltipView.Hush();
        opens = 0;
        SoundManager.PlaySoundGamePlay("map_home");
    }

    /// <summary>About one road after the other, the nearest first.</summary>
    void Ask()
    {
        var guards = BattleManager.allyList.FindAll(static troop => HeroLure.IsSoldier(troop) && !HeroLure.IsHis(troop) && !HeroLure.Hears(troop));
        opens = BattleManager.mainHero is { } hero && guards.MinBy(troop => Vector2.Distance(troop.UnitTransform.Position, hero.UnitTransform.Position)) is { } nearest ? HeroLure.HeldBy(nearest) : 0;
        if (opens == 0) return;
        asked = Time.UnscaledNow;
        more = $"+{guards.Count(troop => HeroLure.HeldBy(troop) == opens)}";
        TooltipView.Show(toggle, Texts.Get("battle", "open_road_why", opens), "", asks);
    }

    /// <summary>The player means it: all come who hold that road, and where they stood one reads what that does.</summary>
    void Open(int road)
    {
        var coming = BattleManager.allyList.FindAll(troop => HeroLure.IsSoldier(troop) && !HeroLure.IsHis(troop) && HeroLure.HeldBy(troop) == road);
        if (coming.Count > 0) BossTrick.Say(Texts.Get("battle", "road_open", road), coming[0].UnitTransform.Position + above, Tint.White, isAlone: false);
        Blow(coming);
        // what the press has answered
        TooltipView.Hush();
        Ask();
    }
    static readonly Vector2 above = new(0, 2);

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
        Offer(isOn);
        EventGamePlayManager.Emit(isOn ? EventName.GamePlay.OnLure : EventName.GamePlay.EndLure);
        fight.Begin();
        if (isOn && BattleManager.IsNight) SoundManager.PlaySoundGamePlay("come_here");
    }

    public override void OnFrame()
    {
        lesson.Step();
        if (toggle.on) Lead();
        if (opens > 0 && (Time.UnscaledNow > asked + asks || !BattleManager.IsNight || BattleManager.IsBossThere)) opens = 0;
        opening.Object.SetActive(opens > 0);
        count.text = opens > 0 ? more : toggle.on ? shown : "";
    }

    void Lead()
    {
        var (wasLed, isLed) = (told is { His: > 0 }, Count() > 0);
        if (isLed) LureLesson.Learn();
        // all have got another order since
        else if (wasLed) TurnOff();
        if (BattleManager.IsNight && BattleManager.mainHero is { } hero) fight.Step(hero, isLed);
    }

    /// <summary>How many follow, of all who could.</summary>
    int Count()
    {
        var (his, all) = (0, 0);
        foreach (var troop in BattleManager.allyList)
        {
            if (!HeroLure.IsSoldier(troop)) continue;
            var isHis = HeroLure.IsHis(troop);
            if (isHis) his++;
            if (isHis || HeroLure.Hears(troop)) all++;
        }
        if (told != (his, all)) shown = all == 0 ? "" : his < all ? $"+{all - his}" : $"{his}";
        told = (his, all);
        return his;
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
