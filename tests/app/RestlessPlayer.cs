namespace Lanternhold.Tests;

/// <summary>
/// Presses whatever there is, at any moment, rides about, builds, wins, loses and closes the game in the middle. He owns everything, so all doors are
/// open to him, and each lives during another feast. Nothing that he does may leave an error, a battle that stands still, or one that is gone after the game was closed.
/// </summary>
sealed class RestlessPlayer
{
    const int memory = 6;

    readonly Random mood;
    readonly string folder = Directory.CreateTempSubdirectory("lanternhold").FullName;
    readonly List<string> deeds = [];
    readonly List<string> faults = [];

    /// <summary>So many players, one after the other, from a seed on; says what each of them broke, and what he had done just before.</summary>
    public static void Run(int players, int first = 1)
    {
        for (var seed = first; seed < first + players; seed++)
        {
            var faults = Play(seed);
            foreach (var fault in faults) Console.WriteLine(fault);
            Console.WriteLine($"player {seed}: {faults.Count} faults");
        }
    }

    public static List<string> Play(int seed, int moments = 2000) => new RestlessPlayer(seed).Play(moments);

    readonly int feast;

    RestlessPlayer(int seed) => (mood, feast) = (new(seed), seed);

    List<string> Play(int moments)
    {
        Log.Written += Hear;
        try
        {
            Start();
            // of all but the part by which wins pay more: nobody opens a hundred thousand boxes for one
            foreach (var money in EnumService.Values<MoneyType>()) if (money is not (MoneyType.None or MoneyType.BonusCampaign)) MoneyService.SetOne(money, 100000);
            for (var map = 101; map <= 106; map++) for (var stage = 1; stage <= 5; stage++) WorldMapService.SetStagePlayingAfterWinning(map * 1000 + stage);
            for (var moment = 0; moment < moments; moment++)
            {
                deeds.Add(Do());
                Host.Run(mood.Next(3) == 0 ? Time.Step : mood.Next(1, 20) / 5f);
                if (Host.QuitAsked) Start();
                if (SceneConstant.IsInAnyBattle && Stands) { Host.Run(1); if (Stands) Tell("The battle stands still"); }
            }
        }
        finally
        {
            Host.End();
            Screen.Resize(new(1080, 1920));
            Log.Written -= Hear;
            Directory.Delete(folder, recursive: true);
        }
        return faults;
    }

    void Start()
    {
        Host.Start((ulong)mood.Next());
        Preferences.Open(folder);
        Home.Celebrate(EnumService.Values<GameEvent.EventType>()[(feast - 1) % EnumService.Values<GameEvent.EventType>().Count]);
        AppScenes.Register();
        BattleSceneInit.Register();
        Scenes.Load(SceneConstant.HomeScene).Forget();
        Host.Run(2.5f);
    }

    void Hear(LogLevel level, string text) { if (level != LogLevel.Info) Tell(text); }

    void Tell(string fault) => faults.Add($"{fault}\n    after: {string.Join(", ", deeds.TakeLast(memory))}");

    static bool Stands => Time.Scale == 0 && UILoader.TopModal == null && !UILoader.IsInTransition && !BattleManager.isPickingTrait;

    string Do()
    {
        var roll = mood.Next(100);
        if (roll < 4) return CloseTheGame();
        if (roll < 6)
        {
            BackKeyManager.Press().Forget();
            return "Escape";
        }
        if (roll < 8)
        {
            Screen.Resize(new(mood.Next(270, 3000), mood.Next(270, 3000)));
            return $"made the window {Screen.Size.X:0} x {Screen.Size.Y:0}";
        }
        if (SceneConstant.IsInAnyBattle && UILoader.TopModal == null && roll < 60) return Fight(roll);
        if (SceneConstant.IsInHomeScene && UILoader.TopModal == null && roll < 15)
        {
            var stage = WorldMapService.StageDifficultyId((101 + mood.Next(6)) * 1000 + 1 + mood.Next(5), (Difficulty)mood.Next(3));
            WorldMapService.Battle(stage, WorldMapService.GetRequireCost(stage)).Forget();
            return $"went to {stage}";
        }
        if (SceneConstant.IsInHomeScene && UILoader.TopModal == null && roll < 22)
        {
            UILoader.ShowModal(ModalKey.AdventureMode).Forget();
            return "looked at the Long Walk";
        }
        if (SceneConstant.IsInHomeScene && UILoader.TopModal == null && roll < 45) return RideAbout();
        return PressSomething();
    }

    /// <summary>Once, twice or for a while, on the sign or on the walls. It is paid once at the most, and never without a word.</summary>
    string PressBuilding(BuildingDataContainer building)
    {
        Joystick.Stick = default;
        var at = Camera.ToWindow(building.UnitTransform.Position + new Vector2(0, mood.NextSingle() - .3f));
        // right beside a button, that one is meant
        float[] near = [-15 * Screen.Scale, 0, 15 * Screen.Scale];
        if (near.Any(x => near.Any(y => Ui.At(at + new Vector2(x, y)) != null)) || PressedThings.BuildingAt(Camera.ToWorld(at))?.unitBattleInterface != building || building.Unit.Object.Get<BuildingBaseUnitView>()?.buildSlot?.Shown is not { } sign) return "rode about";
        var (level, presses, held, size) = (building.Level, mood.Next(1, 4), mood.Next(1, 60), sign.price.Object.LocalScale);
        var isAnswered = false;
        // by presses before these
        var isBought = WishList.Of(sign) is { IsBought: true };
        for (var press = 0; press < presses; press++)
        {
            Input.Push(new(InputKind.PointerDown, at));
            Wait(held);
            Input.Push(new(InputKind.PointerUp, at));
            Wait(mood.Next(1, 30));
        }
        Wait(60);
        var deed = $"pressed {building} {presses} times for {held} steps";
        if (!isAnswered) Tell($"Nothing came of it: {deed}");
        // who holds on each time means it each time
        if (building.Level > level + (held > 60 * BuildingPresses.Hold ? presses : 1) + (isBought ? 1 : 0)) Tell($"Bought twice: {deed}");
        return deed;

        void Wait(int steps)
        {
            for (var step = 0; step < steps && SceneConstant.IsInAnyBattle; step++)
            {
                Host.Step();
                isAnswered |= UILoader.IsInTransition || !sign.IsActive || sign.price.Object.LocalScale != size || Joystick.IsAsked || UILoader.TopModal != null || BattleManager.IsNight || building.Level > level;
            }
        }
    }

    /// <summary>He presses anything in the country, or is suddenly somewhere else.</summary>
    string RideAbout()
    {
        var map = Assets.Load<HomeMapData>()!;
        if (mood.Next(3) == 0) EventManager.Emit(EventName.HomeMap.TeleToPosition, map.fishingHoles.Concat(map.gatheringPoints).Concat(map.eventPoints).Concat(map.battleQuests.Concat(map.transportQuests).Select(quest => quest.at)).ElementAt(mood.Next(40)));
        var place = Screen.Size * new Vector2(mood.NextSingle(), mood.NextSingle());
        // a button that lies there has heard it
        IsSecond(place);
        Input.Push(new(InputKind.PointerDown, place));
        Host.Run(mood.Next(1, 40) / 60f);
        Input.Push(new(InputKind.PointerUp, place));
        return $"pressed the country at {place}";
    }

    string CloseTheGame()
    {
        // who has just given it up is on his way home
        var isFighting = !deeds.TakeLast(3).Any(static deed => deed.EndsWith("buttonYes of screen_pause_ingame")) && SceneConstant.IsInAnyBattle && !ModeService.IsShowBattleResult && !ResumeCampaignService.BlockUpdate;
        Start();
        if (isFighting && !ResumeCampaignService.HaveResumeData()) Tell("The battle is gone");
        return "closed the game";
    }

    string Fight(int roll)
    {
        Joystick.Stick = new(mood.Next(-1, 2), mood.Next(-1, 2));
        if (roll < 20)
        {
            foreach (var enemy in BattleManager.enemyList.ToArray()) enemy.HealthChange(-float.MaxValue);
            return "won the night";
        }
        if (roll == 20 && BattleManager.IsNight)
        {
            BattleManager.mainBuilding?.HealthChange(-float.MaxValue);
            return "lost the keep";
        }
        if (roll == 21)
        {
            ModeService.SetWave(ModeService.GetMaxWave() - 1);
            return "came to the last wave";
        }
        EconomyInGameService.SetCoin(200);
        var open = BuildingService.buildingDict.Values.Where(b => b.Unit.Object.ActiveInHierarchy && b.MayGrow).ToList();
        if (open.Count == 0 || BattleManager.IsNight) return "rode about";
        var building = open[mood.Next(open.Count)];
        if (mood.Next(2) == 0) return PressBuilding(building);
        if (BuildingService.Choices(building) is not { Count: > 0 } forms) return "rode about";
        return $"built {building.UnitId}: {BuildingService.Build(building, forms[mood.Next(forms.Count)])}";
    }

    /// <summary>Below a window nothing can be pressed. What he sees he presses with a finger, also while windows come and go, and the rest as it is.</summary>
    string PressSomething()
    {
        var buttons = (UILoader.TopModal?.Object.GetAll<Button>() ?? Scenes.FindAll<Button>()).Where(button => button.CanReact && button.Object.ActiveInHierarchy).ToList();
        if (buttons.Count == 0) return "waited";
        var pressed = buttons[mood.Next(buttons.Count)];
        var name = $"{pressed.Object.Name} of {(UILoader.TopModal ?? UILoader.TopScreen)?.Object.Name ?? "the battle"}";
        // while a scene comes nobody can press anything
        if (!Ui.TakesInput && !UILoader.IsInTransition) return "waited";
        if (pressed.Clicked != null && IsSeen(pressed)) return Touch(pressed, name);
        if (UILoader.IsInTransition) return "waited";
        IsSecond(pressed.OnWindow.Centre);
        pressed.Press();
        return name;
    }

    static bool IsSeen(Button button)
    {
        var at = button.OnWindow.Centre;
        // nobody presses beside the window what is still on its way
        if (!new Rect(0, 0, Screen.Size.X, Screen.Size.Y).Contains(at)) return false;
        var top = Ui.At(at);
        while (top != null && top != button) top = top.Parent;
        return top != null;
    }

    readonly Queue<(Vector2 At, double Time)> touched = [];
    (Button? Button, double Time) last;

    /// <summary>Two presses at one place are one.</summary>
    bool IsSecond(Vector2 at)
    {
        while (touched.TryPeek(out var first) && Time.UnscaledNow >= first.Time + 1) touched.Dequeue();
        var isSecond = touched.Any(one => Vector2.Distance(at, one.At) < 60 * Math.Max(1, Screen.Scale));
        touched.Enqueue((at, Time.UnscaledNow));
        return isSecond;
    }

    /// <summary>Each press does what the button is for, once, or he sees that it does not.</summary>
    string Touch(Button button, string name)
    {
        // the same words once more would be no answer that can be told from the last one
        TooltipView.Hush();
        var (at, rest, heard, act, words) = (button.OnWindow.Centre, button.Object.LocalPosition, 0, button.Clicked, Words());
        var windows = (UILoader.TopModal, UILoader.TopScreen);
        // it still answers the press before, wherever that was
        var isSecond = IsSecond(at) | (button == last.Button && Time.UnscaledNow < last.Time + 1);
        last = (button, Time.UnscaledNow);
        Action listen = () => { heard++; act!(); };
        button.Clicked = listen;
        var moved = UILoader.IsInTransition;
        Input.Push(new(InputKind.PointerDown, at));
        Input.Push(new(InputKind.PointerUp, at));
        for (var wait = 0; wait < 130 && heard == 0; wait++)
        {
            Host.Step();
            if (IsOver()) break;
        }
        if (heard == 0 && !isSecond && !IsOver()) Tell($"Nothing came of a press on {name}{(moved ? " while a window moved" : "")}");
        if (heard > 1) Tell($"One press on {name} counted {heard} times");
        return "touched " + name;

        bool IsOver() => !button.IsActive || button.Clicked != listen || button.Object.LocalPosition != rest || Words() != words || (UILoader.TopModal, UILoader.TopScreen) != windows || !Ui.TakesInput && !UILoader.IsInTransition;
    }

    /// <summary>What says something in passing.</summary>
    static int Words() => Scenes.FindAll<TooltipView>().Count + Scenes.FindAll<ShortNotificationView>().Count;
}

public sealed class RestlessTests
{
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void Whoever_presses_whatever_there_is_breaks_nothing(int player) => Assert.Empty(RestlessPlayer.Play(player));
}
