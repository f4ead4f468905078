using System.Text.RegularExpressions;

namespace Lanternhold.Tests;

public sealed class WindowTests : OwnFolder
{
    void Start()
    {
        Home.Begin(folder);
        BackKeyManager.Start();
    }

    static void Press(Key key)
    {
        Input.Push(new(InputKind.KeyDown, Key: key));
        Input.Push(new(InputKind.KeyUp, Key: key));
        Host.Run(.7f);
    }

    /// <summary>Somebody who has won half of the first land: there is something in all lists.</summary>
    static void GiveMuch()
    {
        foreach (var stage in WorldMapService.GetStageIdList(Difficulty.Easy, isCheckLimit: false).Take(15)) WorldMapService.playerWorldMap.AddStageInfo(stage, StageStatus.Passed);
        foreach (var card in CardService.GetAllCard().Take(40)) Player.Get<PlayerCard>().AddCard(card.id, 3);
        foreach (var id in ItemService.GetAllId()) Player.Get<PlayerItem>().AddNewItem(id, (Rarity)(id % 6));
        foreach (var money in (MoneyType[])[MoneyType.Gold, MoneyType.Gem, MoneyType.WeaponScroll, MoneyType.ResearchPoint]) MoneyService.SetOne(money, 24350);
    }

    /// <summary>A new window joins by lying there. Upright and wide, also in the smallest wide window; and in all languages.</summary>
    [Theory]
    [InlineData(1080, 1920, 10)]
    [InlineData(1920, 1080, 10)]
    [InlineData(800, 600, 15)]
    [InlineData(800, 600, 14)]
    [InlineData(1080, 1920, 15)]
    [InlineData(1080, 1920, 14)]
    [InlineData(1080, 1920, 34)]
    [InlineData(1080, 1920, 39)]
    public void All_windows_open_and_all_of_them_can_be_read_and_reached(int wide, int high, int language)
    {
        Start();
        Locale.Use(language);
        GiveMuch();
        Screen.Resize(new(wide, high));
        var faults = new List<string>();
        void Hear(LogLevel level, string text) { if (level == LogLevel.Error) faults.Add(text); }
        Log.Written += Hear;
        foreach (var path in Assets.Below("Screen").Where(path => path.StartsWith("Screen/screen_", StringComparison.OrdinalIgnoreCase)))
        {
            var key = path["Screen/".Length..];
            if (Assets.Load<Template>(path)!.Create(active: false) is var made && made.Get<Window>() == null) { made.Destroy(); continue; }
            made.Destroy();
            WindowPreview.Open(key).Forget();
            // golden cards take their time
            Host.Run(key == ModalKey.Gacha ? 4 : 1.5f);
            if ((UILoader.TopModal ?? UILoader.TopScreen)?.Object is not { } window || window.Name != key) { faults.Add($"{key} did not open"); continue; }
            faults.AddRange(LookThrough(key, window));
            // somebody pulls at the window meanwhile
            Screen.Resize(new(high, wide));
            Host.Run(.1f);
            faults.AddRange(Look($"{key}, turned", window));
            Screen.Resize(new(wide, high));
            if (Say() is { } hidden) faults.Add($"{key}: {hidden}");
            // and the calendar turns
            EventManager.Emit(EventName.Feasts.Changed);
            Host.Run(.1f);
            UILoader.RemoveAll();
        }
        Log.Written -= Hear;
        Assert.True(faults.Count == 0, string.Join("\n", faults));
    }

    /// <summary>What stands there only now and then: a better find, a press for idle hands, what each thing does, the way home from a battle that waits, and the cards beside a boss.</summary>
    [Theory, InlineData(1080, 1920, 10), InlineData(1080, 1920, 15), InlineData(1920, 1080, 15), InlineData(1080, 1920, 14), InlineData(1080, 1920, 34), InlineData(1080, 1920, 39)]
    public void What_is_rarely_seen_has_room_in_each_language(int wide, int high, int language)
    {
        Start();
        Locale.Use(language);
        Screen.Resize(new(wide, high));
        var faults = new List<string>();
        void Show(string key, object property)
        {
            UILoader.ShowModal(key, property).Forget();
            Host.Run(key == ModalKey.Gacha ? 4 : 1.5f);
            Host.Run(.1f);
            faults.AddRange(Look(key, UILoader.TopModal!.Object));
            UILoader.RemoveAll();
        }

        QuickHelp[] idle = [new("book", "", "", Texts.Get("building_research", "idle_teams"), static () => { }, new(MoneyType.ResearchPoint, 24350)), new("wheel", "", "", Texts.Get("wheel", "turn"), static () => { })];
        var things = ItemService.GetAllId().Select(static id => new Reward(ResourceType.Item, id, 1, (int)Rarity.Rare)).ToList();
        foreach (var some in things.Chunk(3)) Show(ModalKey.Toast, new ToastRewardProperties(some, idle));
        List<PackFamily> stalls = [.. PackFamilies.All.Where(static family => family.Prize != null)];
        Assert.NotEmpty(stalls);
        foreach (var family in stalls)
        {
            UILoader.ShowModal(ModalKey.Setting).Forget();
            Host.Run(1);
            var view = Assets.Load<Template>("Prefabs/pack_prize")!.Create(UILoader.TopModal!.Object).Get<PackView>()!;
            view.SetData(family, family.Prize!);
            Host.Run(.1f);
            faults.AddRange(Look($"The prize of {family.Source}", view.Object));
            UILoader.RemoveAll();
        }
        var best = new Reward(ResourceType.Item, 1017, 1, (int)Rarity.Unique);
        RewardsService.RecieveManyRewards([best], isShowPopup: false);
        Show(ModalKey.Gacha, new GachaProperty([new(things[0]), new(best)], GachaMode.Item, GachaType.Normal, 0));
        WindowPreview.Open(ModalKey.ScreenPaused).Forget();
        Host.Run(1.5f);
        var pause = (ScreenPauseIngame)UILoader.TopModal!;
        pause.later.Object.SetActive(true);
        (pause.buttonYes.text, pause.contentLocalize.text) = (Texts.Get("battle", "surrender"), $"{Texts.Get("common", "back_home_waits")} {Texts.Get("common", "back_home_paid", "1,240 Gold")}");
        Host.Run(.1f);
        faults.AddRange(Look(ModalKey.ScreenPaused, pause.Object));
        UILoader.RemoveAll();
        // what a dear night has cost, and who has taken it
        WindowPreview.Open("screen_victory").Forget();
        Host.Run(4);
        // what has nothing to tell is not there
        foreach (var cost in Scenes.FindAll<NightCost>(inactive: true)) cost.Show([.. Enumerable.Repeat(new Cost("unit-100002", "main=red", 1, Lost: "20%"), 5)], .1f, "10%");
        Scenes.FindAll<BestChoices>(inactive: true).Single().Show([new("silver", Texts.Get("common", "best_left", 10000), 0, Did: Texts.Get("common", "best_buys", Texts.Get("building", "building_name_31001")), IsAnswer: true), new("lamp", Texts.Get("common", "best_idle"), 0, Did: Texts.Get("common", "best_missed", 12), Light: .21f, IsForStar: true), new("lamp", Texts.Get("building", "building_name_32001"), 0, Did: Texts.Get("common", "best_missed", 12), Price: 12, IsForStar: true)]);
        Host.Run(.1f);
        faults.AddRange(Look("The cost of a night", UILoader.TopModal!.Object));
        UILoader.RemoveAll();
        // in the morning before a boss a card also says what it takes, or does about thieves
        ModeService.SetModeGamePlay(new CampaignInterface(101005));
        ModeService.SetWave(ModeService.GetMaxWave());
        List<FavorStatConfig> cards = [.. Assets.Load<FavorCollection>()!.dataGroups.Select(static family => FavorService.GetFavorStatConfig(family.id, family.favorConfigs[^1].rarityUnlock)!).Where(static card => card.but != null || card.ward != null)];
        Assert.NotEmpty(cards);
        foreach (var three in cards.Chunk(3))
        {
            FavorService.Offers.Clear();
            FavorService.Offers.AddRange(three);
            UILoader.ShowModal(ModalKey.PickFavor).Forget();
            Host.Run(1.5f);
            faults.AddRange(Look(ModalKey.PickFavor, UILoader.TopModal!.Object));
            UILoader.RemoveAll();
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults.Distinct()));
    }

    /// <summary>Who plays with keys alone sees at once what Enter would press, also after he has pressed it, comes from there to everything that can be pressed or changed, and leaves with Escape.</summary>
    [Theory]
    [InlineData(1080, 1920)]
    [InlineData(1920, 1080)]
    public void Arrows_reach_each_control_of_each_window(int wide, int high)
    {
        Start();
        GiveMuch();
        Screen.Resize(new(wide, high));
        var faults = new List<string>();
        foreach (var path in Assets.Below("Screen").Where(path => path.StartsWith("Screen/screen_", StringComparison.OrdinalIgnoreCase)))
        {
            var key = path["Screen/".Length..];
            if (Assets.Load<Template>(path)!.Create(active: false) is var made && made.Get<Window>() == null) { made.Destroy(); continue; }
            made.Destroy();
            WindowPreview.Open(key).Forget();
            Host.Run(key == ModalKey.Gacha ? 4 : 1.5f);
            Press(Key.Shift);
            var all = KeySteps.All();
            if (all.Count > 0 && UILoader.IsCovered && Ui.Marked == null && UILoader.TopModal is not { TakesKeys: true }) faults.Add($"{key}: nothing is marked");
            var (reached, next) = (new HashSet<Element>(), new Queue<Element>());
            if ((Ui.Marked ?? all.FirstOrDefault()) is { } first) next.Enqueue(first);
            while (next.TryDequeue(out var now))
            {
                if (!reached.Add(now)) continue;
                now.Object.GetAbove<ScrollView>()?.Show(now);
                foreach (var way in (Vector2[])[new(0, -1), new(0, 1), new(-1, 0), new(1, 0)])
                {
                    if (now is Slider && way.X != 0) continue;
                    var other = KeySteps.From(now, way);
                    // the rows of a long list come round again
                    for (var row = 0; row < 100 && other != null && reached.Contains(other) && other.Object.GetAbove<ListView>() is { } list; row++)
                    {
                        list.Show(other);
                        other = KeySteps.From(other, way);
                    }
                    if (other != null) next.Enqueue(other);
                }
            }
            foreach (var lost in all.Where(e => e.IsActive && !reached.Contains(e))) faults.Add($"{key}: no arrow leads to {Name(lost)} at {lost.OnWindow.Centre:0}");
            if (Ui.Marked is { Explains: true } told && all.Exists(static e => !e.Explains && !KeySteps.Leaves(e) && e is not Button { costs: true })) faults.Add($"{key}: it begins at {Name(told)}, which only explains something");
            // whatever it does there, another press means something that is seen
            Press(Key.Enter);
            Host.Run(4);
            if (UILoader.IsCovered && Ui.TakesInput && UILoader.TopModal is not { TakesKeys: true } && Ui.Marked == null && KeySteps.All().Count > 0) faults.Add($"{key}: nothing is marked after a press");
            // it closes, or asks first; what plays goes on to its end
            var open = UILoader.TopModal ?? UILoader.TopScreen;
            if (Ui.Marked is InputField { HasFocus: true }) Press(Key.Escape);
            Press(Key.Escape);
            if (open is { playsOut: false } and not ScreenMainMenu && open.Object.Name == key && open == (UILoader.TopModal ?? UILoader.TopScreen)) faults.Add($"{key}: Escape does nothing");
            UILoader.RemoveAll();
        }
        Assert.True(faults.Count == 0, string.Join("\n", faults));
    }

    /// <summary>What is said in passing is read in each window, and lies on nothing that is pressed there.</summary>
    static string? Say()
    {
        const string words = "Nobody knows who lit the first lantern.";
        UILoader.ShowNotification(words);
        Host.Run(.4f);
        var notice = Scenes.FindAll<ShortNotificationView>().Single(static one => one.notiText.text == words);
        var (area, isRead) = (notice.OnWindow, notice.opacity == 1);
        notice.Object.SetActive(false);
        if (!isRead) return "a notice finds no room";
        return (UILoader.TopModal ?? UILoader.TopScreen)!.Object.GetAll<Button>().Find(button => IsShown(button) && button.text + button.icon != "" && button.Object.GetAbove<ScrollView>() == null && button.OnWindow.Overlaps(area)) is { } covered
            ? $"a notice at {area} lies on {Name(covered)}" : null;
    }

    internal static IEnumerable<string> LookThrough(string key, SceneObject window) => Look(key, window).Concat(window.GetAll<TabHelper>().SelectMany(tabs => Enumerable.Range(0, tabs.Tabs.Count).SelectMany(page =>
    {
        tabs.UpdateView(page);
        Host.Run(.3f);
        return Look($"{key}, page {page}", window);
    })));

    internal static IEnumerable<string> Look(string key, SceneObject window)
    {
        Screen.Draw(new DrawList());
        var all = new Rect(0, 0, Screen.Size.X, Screen.Size.Y).Grow(1);
        if (window.Get<Window>() is { motion: Motion.Picture, panel: null }) yield return $"{key}: it has no panel that could come into its picture, so all of it comes late";
        for (var at = new Vector2(.02f); at.Y < 1 && window.Get<Window>() is { motion: Motion.Side }; at = at.X < .9f ? at with { X = at.X + .12f } : new(.02f, at.Y + .12f))
            if (Ui.At(Screen.Size * at) is var front && front?.Object != window && front?.Object.IsBelow(window) != true) { yield return $"{key}: at {at} what lies behind it can be pressed"; break; }
        foreach (var element in window.GetAll<Element>())
        {
            if (element is Text { Squeezed: true } text) yield return $"{key}: \"{text.text}\" has no room in {element.Object.Name}, {element.Inside.Width:0} x {element.Inside.Height:0}";
            if (element is Button { Squeezed: true } full) yield return $"{key}: \"{full.text}\" has no room on the button {element.Object.Name}, {element.Inside.Width:0} x {element.Inside.Height:0}";
            if (element is Text shown && shown.text.StartsWith('#')) yield return $"{key}: there is no text {shown.text}";
            if (element is Image { picture: not "", Shown: null } image) yield return $"{key}: there is no picture {image.picture}";
            var at = element.OnWindow;
            if (element is Button or Toggle or Slider or InputField && element.Object.GetAbove<ScrollView>() == null && !(all.Contains(at.Min) && all.Contains(at.Max)) && element is not Button { text: "", icon: "" })
                yield return $"{key}: {element.Object.Name} lies outside of the window, at {at}";
            if (!IsShown(element)) continue;
            if (element is { fit: Fit.Height } and (Grid or Column) && element.Object.GetAbove<ScrollView>() == null && window.Get<Window>()?.panel is { } panel && element.Parent == panel && at.Bottom > panel.OnWindow.Bottom)
                yield return $"{key}: {element.Object.Name} hangs over the lower edge of its panel by {at.Bottom - panel.OnWindow.Bottom:0}";
            if (element is Button { Clicked: null, CanReact: true } dead && dead.text + dead.icon != "") yield return $"{key}: {Name(dead)} does nothing";
            if (element is Button button && Cover(button) is { } other) yield return $"{key}: {other} lies on {Name(button)}, at {at}";
            if (element is Text { text: not "" } words && CoverOf(words) is { } above) yield return $"{key}: {above} lies on \"{words.text}\", at {at}";
        }
    }

    static bool IsShown(Element element)
    {
        for (var e = element; e != null; e = e.Parent) if (e.opacity < .5f) return false;
        return true;
    }

    static string Name(Element element) => element is Button { text: not "" } button ? $"\"{button.text}\"" : element.Object.Name;

    /// <summary>What keeps a finger from a button that is in view: the sides of its list, or something in front of it.</summary>
    static string? Cover(Button button)
    {
        var (at, list) = (button.OnWindow, button.Object.GetAbove<ScrollView>());
        if (!button.CanReact || button is { picture: "", text: "", icon: "" }) return null;
        if (list is { horizontal: false } && (at.Left < list.OnWindow.Left - 1 || at.Right > list.OnWindow.Right + 1)) return "the side of its list";
        foreach (var part in (Vector2[])[new(.5f), new(.12f, .5f), new(.88f, .5f), new(.5f, .2f), new(.5f, .65f)])
            if (Front(at.Min + at.Size * part, list, button) is { } other) return Name(other);
        return null;
    }

    /// <summary>The button that lies on the beginning or the end of a text.</summary>
    static string? CoverOf(Text text)
    {
        // beside the card in the middle the next ones lie below the arrows
        if (text.Lines != 1 || text.Object.GetAbove<Snap>() != null) return null;
        var (at, wide) = (text.OnWindow, Fonts.Measure(text.font, text.ShownSize, Regex.Replace(text.text, "<.*?>", "")) * text.OnWindow.Width / Math.Max(1, text.Inside.Width));
        var left = text.align switch { Align.Left => at.Left, Align.Right => at.Right - wide, _ => at.Centre.X - wide / 2 };
        foreach (var x in (float[])[left + 2, left + wide - 2])
            if (Front(new(x, at.Centre.Y), text.Object.GetAbove<ScrollView>(), text) is Button { picture: not "" } other) return Name(other);
        return null;
    }

    /// <summary>Who would take a press at a point that belongs to somebody else; nobody where that one is out of view.</summary>
    static Element? Front(Vector2 point, ScrollView? list, Element own) =>
        list != null && !list.OnWindow.Contains(point) || Ui.At(point) is not { } front || front == own || front.Object.IsBelow(own.Object) || own.Object.IsBelow(front.Object) ? null : front;

    /// <summary>While it comes, and when it is there but does not hear yet.</summary>
    [Theory]
    [InlineData(1.1f)]
    [InlineData(1.2f)]
    public void A_press_on_a_window_that_surprises_is_answered_and_does_nothing(float seconds)
    {
        Start();
        WindowPreview.Open(ModalKey.AllLit).Forget();
        Host.Run(seconds);
        var window = (ScreenAllLit)UILoader.TopModal!;
        var (button, shaken) = (window.thanks!, false);
        Input.Push(new(InputKind.PointerDown, button.OnWindow.Centre));
        Input.Push(new(InputKind.PointerUp, button.OnWindow.Centre));
        for (var step = 0; step < 60; step++)
        {
            Host.Step();
            shaken |= !UILoader.IsInTransition && button.Object.LocalPosition != Vector2.Zero;
        }
        Assert.True(shaken);
        Assert.Equal(window, UILoader.TopModal);
        Host.Run(2);
        Assert.True(button.CanReact);
    }

    /// <summary>He has not stopped pressing since the fight, but now he sees the button.</summary>
    [Fact]
    public void Whoever_still_presses_as_a_window_surprises_him_is_heard_as_soon_as_it_is_there()
    {
        Start();
        WindowPreview.Open(ModalKey.AllLit).Forget();
        for (var press = 0; press < 6; press++) Press(Screen.Size / 2);
        var window = (ScreenAllLit)UILoader.TopModal!;
        Press(window.thanks!.OnWindow.Centre);
        Host.Run(1);
        Assert.NotEqual(window, UILoader.TopModal);

        static void Press(Vector2 at)
        {
            foreach (var kind in (InputKind[])[InputKind.PointerDown, InputKind.PointerUp]) Input.Push(new(kind, at));
            Host.Run(.25f);
        }
    }

    /// <summary>Two presses of which the first came before he could see it are both for what was there before; who begins later means it.</summary>
    [Theory, InlineData(.2f, true), InlineData(.5f, false)]
    public void A_double_press_that_begins_as_something_appears_does_not_mean_it(float after, bool isUnseen)
    {
        Start();
        Host.Run(3);
        var appeared = Time.UnscaledNow;
        Host.Run(after);
        foreach (var _ in (int[])[1, 2])
        {
            Input.Push(new(InputKind.PointerDown, Screen.Size / 2));
            Input.Push(new(InputKind.PointerUp, Screen.Size / 2));
            Host.Run(.2f);
        }
        Assert.Equal(isUnseen, FirstSight.IsUnseen(appeared));
    }

    [Fact]
    public void Escape_at_home_asks_once_whether_to_leave_and_then_takes_the_question_back()
    {
        Start();
        UILoader.ShowScreen(ScreenKey.MainMenu).Forget();
        Host.Run(.5f);
        Input.Push(new(InputKind.KeyDown, Key: Key.Escape));
        Press(Key.Escape);
        Assert.True(UILoader.IsCurrentModal(ModalKey.Confirm));
        Press(Key.Escape);
        Assert.True(UILoader.IsNoModalShowed());
        Assert.False(Host.QuitAsked);

        Press(Key.Escape);
        // the answer that keeps the player is the one of the Enter key
        Press(Key.Enter);
        Assert.True(UILoader.IsNoModalShowed());
        Assert.False(Host.QuitAsked);

        // it has only begun to come
        BackKeyManager.AskQuit().Forget();
        Host.Run(.1f);
        Press(Key.Escape);
        Assert.True(UILoader.IsNoModalShowed());

        // one that closed by itself was what he meant
        UILoader.ShowModal(ModalKey.Setting).Forget();
        Host.Run(1);
        UILoader.PopModal().Forget();
        Host.Run(.5f);
        Press(Key.Escape);
        Assert.True(UILoader.IsNoModalShowed());
        Host.Run(1);

        Press(Key.Escape);
        UILoader.TopModal!.Object.Find("buttonYes")!.Get<Button>()!.Press();
        Host.Run(.7f);
        Assert.True(Host.QuitAsked);
    }

    /// <summary>What is in them is drawn when they are opened, and the player does that himself.</summary>
    [Theory]
    [InlineData("screen_lucky_wheel_easter_egg")]
    [InlineData("screen_break_pot_mid_autumn")]
    [InlineData("screen_break_egg_event_pet")]
    [InlineData("screen_slot_machine_mid_autumn")]
    [InlineData("screen_mini_game_mystery_box")]
    public void Escape_opens_no_box_and_pulls_no_lever(string key)
    {
        Start();
        UILoader.ShowModal(key).Forget();
        Host.Run(5);
        for (var i = 0; i < 3; i++) Press(Key.Escape);
        Host.Run(6);
        Assert.Equal(key, UILoader.TopModal?.Object.Name);
    }

    [Fact]
    public void A_window_that_cannot_open_says_so_and_the_game_goes_on()
    {
        Start();
        UILoader.ShowScreen(ScreenKey.MainMenu).Forget();
        Host.Run(1);
        UILoader.ShowScreen("screen_that_nobody_made").Forget();
        UILoader.ShowModal("screen_that_nobody_made").Forget();
        // this one wants a question to ask
        UILoader.ShowModal(ModalKey.Confirm, new ToastRewardProperties([], null)).Forget();
        Host.Run(1);
        Assert.Equal(Texts.Get("common", "window_failed"), Assert.Single(Scenes.FindAll<ShortNotificationView>()).notiText.text);
        Assert.True(UILoader.IsNoModalShowed() && UILoader.TopScreen!.IsActive);
        Assert.True(Ui.TakesInput);
    }

    [Fact]
    public void Windows_wait_for_their_turn_and_answers_close_before_they_act()
    {
        Start();
        var open = "";
        void Note() => open = (UILoader.TopModal as ScreenConfirm)?.Property.titleLocalize ?? "nothing";
        UILoader.ShowModal(ModalKey.Confirm, new ConfirmProperty("first", "")).Forget();
        UILoader.ShowModal(ModalKey.Confirm, new ConfirmProperty("second", "", Note)).Forget();
        // asked for in passing, while others move
        UILoader.ShowModal(ModalKey.Confirm).Forget();
        UILoader.ShowModal(ModalKey.Confirm, new ConfirmProperty("third", "", Note)).Forget();
        Host.Run(1.5f);
        Press(Key.Enter);
        Assert.Equal("second", open);
        Press(Key.Enter);
        Assert.Equal("first", open);
        Press(Key.Escape);
        Assert.True(UILoader.IsNoModalShowed());
    }

    [Fact]
    public void Of_two_answers_at_once_the_first_one_counts()
    {
        Start();
        var answers = "";
        UILoader.ShowModal(ModalKey.Confirm, new ConfirmProperty("", "", () => answers += "yes", () => answers += "no")).Forget();
        Host.Run(1);
        var question = (ScreenConfirm)UILoader.TopModal!;
        question.buttonYes.Press();
        question.buttonNo!.Press();
        Host.Run(1);
        Assert.Equal("yes", answers);
    }

    [Fact]
    public void A_scene_that_ends_while_a_window_opens_leaves_the_player_free()
    {
        Start();
        UILoader.ShowModal(ModalKey.Confirm, new ConfirmProperty("", "")).Forget();
        Scenes.Load(SceneConstant.HomeScene).Forget();
        Host.Run(.5f);
        Assert.True(Ui.TakesInput && UILoader.IsNoModalShowed());
        UILoader.ShowModal(ModalKey.Confirm, new ConfirmProperty("", "")).Forget();
        Host.Run(.5f);
        Assert.True(UILoader.IsCurrentModal(ModalKey.Confirm));

        // what lies below is gone with it, and cannot look after itself
        var told = 0;
        EventManager.Listen(EventName.Ui.PopModalHomeCheck, () => told++);
        UILoader.PopModal().Forget();
        Scenes.Load(SceneConstant.HomeScene).Forget();
        Host.Run(.5f);
        Assert.Equal(0, told);
    }

    [Fact]
    public void Waiting_takes_all_presses_at_once_and_leaves_no_listener_behind()
    {
        Start();
        UILoader.ShowWaitingScreenLogin();
        Host.Run(.1f);
        Assert.NotNull(Ui.At(new(540, 960))?.Object.GetAbove<ScreenWaiting>());
        Press(Key.Escape);
        Assert.True(UILoader.IsNoModalShowed());
        // the login's own word ends it too, and so does the end of its scene
        EventManager.Emit(EventName.Ui.LoginCloseWaiting);
        Assert.False(UILoader.IsWaiting);
        var listeners = EventManager.ListenerCount;
        UILoader.ShowWaitingScreenLogin();
        Scenes.Load(SceneConstant.HomeScene).Forget();
        Host.Run(.1f);
        Assert.Equal((false, listeners), (UILoader.IsWaiting, EventManager.ListenerCount));
    }

    [Fact]
    public void A_tab_that_was_asked_for_before_the_window_opens_is_chosen_once()
    {
        Start();
        TabHelper Open()
        {
            var canvas = new SceneObject("canvas");
            canvas.Add<Canvas>();
            var strip = new SceneObject("tabs", canvas, active: false);
            var tabs = strip.Add<TabHelper>();
            tabs.eventId = "ShopTab";
            for (var i = 0; i < 4; i++) Assets.Load<Template>("Prefabs/tab")!.Create(strip);
            strip.SetActive(true);
            return tabs;
        }
        TabHelper.Choose("ShopTab", 3);
        Assert.Equal(3, Open().current);
        Assert.Equal(0, Open().current);
    }

    [Fact]
    public void Who_waits_for_two_answers_waits_for_both_but_for_none_longer_than_its_own_time()
    {
        Start();
        bool IsFree(float seconds) { Host.Run(seconds); return !UILoader.IsWaiting; }
        var first = UILoader.ShowWaitingScreenLogin()!;
        using (UILoader.ShowWaitingScreenLogin(5))
        {
            first.Dispose();
            Assert.False(IsFree(1));
        }
        Assert.True(IsFree(0));
        first.Dispose();
        UILoader.ShowWaitingScreenLogin(2);
        Assert.False(IsFree(1.8f));
        Assert.True(IsFree(.4f));
    }

    /// <summary>Ranks of a season, lakes: more than have room side by side.</summary>
    [Theory, InlineData(3), InlineData(8)]
    public void However_many_tabs_there_are_each_can_be_read_and_the_chosen_one_is_seen(int count)
    {
        Start();
        var canvas = new SceneObject("canvas");
        canvas.Add<Canvas>();
        var tabs = new SceneObject("tabs", canvas).Add<TabHelper>();
        (tabs.width, tabs.height, tabs.anchor) = (992, 88, Anchor.Top);
        tabs.Load([.. Enumerable.Range(1, count).Select(number => $"Division {number}")], static _ => { });
        Host.Run(.1f);
        tabs.UpdateView(count - 1);
        Host.Run(1);
        Assert.DoesNotContain(tabs.Tabs, static tab => tab.txt.Squeezed);
        Assert.True(tabs.OnWindow.Grow(1).Contains(tabs.Tabs[^1].OnWindow.Centre));
        Assert.True(tabs.Tabs[^1].OnWindow.Right <= tabs.OnWindow.Right + 1);
        Assert.Equal(count, tabs.Tabs.Count);
    }

    [Fact]
    public void Who_turns_to_a_page_by_its_key_goes_on_there()
    {
        Start();
        GiveMuch();
        UILoader.ShowModal(ModalKey.Card).Forget();
        Host.Run(1);
        var cards = UILoader.TopModal!.Object;
        // he leads the mark to a tab first
        for (var i = 0; i < 9 && Ui.Marked is not TabContainer; i++) Press(Key.Up);
        Assert.IsType<TabContainer>(Ui.Marked);
        foreach (var page in (string[])["collection", "draws"])
        {
            Press(Key.E);
            Assert.True(Ui.Marked?.Object.IsBelow(cards.Find(page)!), $"{page}: {Ui.Marked}");
        }
    }

    [Fact]
    public void Of_fewer_tabs_only_those_can_be_chosen_that_are_seen()
    {
        Start();
        var canvas = new SceneObject("canvas");
        canvas.Add<Canvas>();
        var tabs = new SceneObject("tabs", canvas).Add<TabHelper>();
        tabs.Load(["a", "b", "c"], _ => { }, chosen: 2);
        tabs.Load(["a", "b"], _ => { }, chosen: 2);
        tabs.UpdateView(2);
        Assert.Equal((0, 2), (tabs.current, tabs.Tabs.Count));
    }

    [Fact]
    public void Of_a_row_of_buttons_the_picked_one_shows_its_page_and_tells_its_number()
    {
        Start();
        var canvas = new SceneObject("canvas");
        canvas.Add<Canvas>();
        T[] Make<T>(int count) where T : Element, new() => [.. Enumerable.Range(0, count).Select(_ => new SceneObject("part", canvas).Add<T>())];
        var row = new SceneObject("row", canvas, active: false).Add<ButtonContainer>();
        (row.btnList, row.on, row.scrollerList, row.eventName) = ([.. Make<Button>(3)], [.. Make<Image>(3)], [.. Make<Image>(2)], "Picked");
        var told = -1;
        EventManager.Listen(new Event<int>("Picked"), pick => told = pick);
        row.Object.SetActive(true);
        string Seen() => string.Concat(row.on.Concat(row.scrollerList).Select(part => part.Object.ActiveSelf ? '1' : '0'));
        Assert.Equal("10010", Seen());
        row.btnList[2].Click();
        Assert.Equal(("00100", 2), (Seen(), told));
    }

    [Theory]
    [InlineData(ModalKey.ScreenEnemyWaveInfo, .02f, true)]
    [InlineData(ModalKey.ResourceInfo, .5f, true)]
    [InlineData("screen_item_info", .02f, true)]
    [InlineData(ModalKey.Confirm, .02f, false)]
    [InlineData("screen_pause_ingame", .02f, false)]
    public void A_press_beside_a_window_closes_it_but_a_question_and_a_pause_stay(string key, float at, bool goes)
    {
        Start();
        WindowPreview.Open(key).Forget();
        Host.Run(1.5f);
        Assert.Equal(key, UILoader.TopModal?.Object.Name);
        Input.Push(new(InputKind.PointerDown, Screen.Size * at));
        Input.Push(new(InputKind.PointerUp, Screen.Size * at));
        Host.Run(1);
        Assert.Equal(goes, UILoader.IsNoModalShowed());
    }

    [Fact]
    public void A_press_beside_what_only_says_what_is_missing_closes_it()
    {
        Start();
        Assert.False(MoneyService.IsEnoughMoney(MoneyType.WeaponScroll, 1e6f, showPopup: true));
        Host.Run(1.5f);
        Assert.IsType<ScreenConfirm>(UILoader.TopModal);
        Input.Push(new(InputKind.PointerDown, Screen.Size * .02f));
        Input.Push(new(InputKind.PointerUp, Screen.Size * .02f));
        Host.Run(1);
        Assert.True(UILoader.IsNoModalShowed());
    }

    [Theory, InlineData(ModalKey.HalloweenStatueUpgrade), InlineData(ModalKey.HalloweenPickaxePack), InlineData(ModalKey.Shop)]
    public void What_is_said_in_passing_over_a_window_leaves_its_pictures_and_words_free(string key)
    {
        Screen.Resize(new(1440, 810));
        Start();
        WindowPreview.Open(key).Forget();
        Host.Run(1.5f);
        UILoader.ShowNotification("Nobody knows who lit the first lantern.");
        Host.Run(.5f);
        var notice = Scenes.FindAll<ShortNotificationView>().Single();
        Assert.Equal(1, notice.opacity);
        Assert.InRange(notice.OnWindow.Max.Y, 0, 130);
    }

    [Theory, InlineData(10), InlineData(14), InlineData(15), InlineData(34), InlineData(39)]
    public void How_keys_lead_through_a_high_window_is_read_beside_its_words(int language)
    {
        Screen.Resize(new(1280, 720));
        Start();
        Locale.Use(language);
        WindowPreview.Open(ModalKey.ScreenBossInfo).Forget();
        Host.Run(1.5f);
        var tip = UILoader.Overlay<ShortNotificationView>("keys_told")!;
        tip.Show(Texts.Get("setting", "keys_told"));
        Host.Run(.5f);
        Screen.Draw(new DrawList());
        Assert.Equal((1, false), (tip.opacity, tip.notiText.Squeezed));
        Assert.DoesNotContain(UILoader.TopModal!.Object.GetAll<Element>(), part => (part is Text { text: not "" } or Button { text: not "" } && part.OnWindow.Overlaps(tip.OnWindow)) || part is Figure { rig: not "" } figure && figure.Seen.Overlaps(tip.OnWindow));
    }

    /// <summary>Who has just learnt something hears that all are busy, sees what it was worth, and who works at what.</summary>
    [Theory, InlineData(1, false), InlineData(2, true)]
    public void News_of_research_a_notice_and_the_teams_are_read_at_once(int units, bool isLater)
    {
        Start();
        WindowPreview.Open(ModalKey.BuildingResearch).Forget();
        Host.Run(1.5f);
        void Notice() => UILoader.ShowNotification("building_research", "busy");
        if (!isLater) Notice();
        var news = UILoader.Overlay<ShortNotiResearchResult>("short_noti_research_result")!;
        news.Show([.. Enumerable.Range(0, units).Select(static _ => new ResearchResult(34001, (10, 100), (12, 100)))]);
        Host.Run(.5f);
        if (isLater) Notice();
        Host.Run(.5f);
        var notice = Scenes.FindAll<ShortNotificationView>().Single();
        Rect[] read = [news.OnWindow, notice.OnWindow, Scenes.FindAll<Element>().First(static part => part.Object.Name == "researcherTeamList").OnWindow];
        Assert.False(read[0].Overlaps(read[1]) || read[0].Overlaps(read[2]) || read[1].Overlaps(read[2]), string.Join(' ', read));
    }

    /// <summary>A press meant for what lies below them would choose, and pay for, something else.</summary>
    [Theory, InlineData(1), InlineData(2)]
    public void In_a_wide_window_no_result_lies_on_a_step_of_research(int units)
    {
        Screen.Resize(new(1920, 1080));
        Start();
        WindowPreview.Open(ModalKey.BuildingResearch).Forget();
        Host.Run(1.5f);
        UILoader.Overlay<ShortNotiResearchResult>("short_noti_research_result")!.Show([.. Enumerable.Range(0, units).Select(static _ => new ResearchResult(34001, (10, 100), (12, 100)))]);
        UILoader.ShowNotiPowerChange(120, 100);
        for (var time = 0f; time < 1.5f; time += .1f)
        {
            Host.Run(.1f);
            var news = Scenes.FindAll<PassingNews>().FindAll(static one => one.opacity > 0);
            Assert.InRange(news.Count, 0, 1);
            Assert.DoesNotContain(Scenes.FindAll<TreeNodeViewItem>(), step => news.Exists(one => one.OnWindow.Overlaps(step.OnWindow)));
        }
    }

    /// <summary>It is asked for while another window still goes, and the news comes just between the two.</summary>
    [Fact]
    public void News_and_a_prize_are_seen_one_after_the_other()
    {
        Start();
        UILoader.ShowModal(ModalKey.Setting).Forget();
        Host.Run(1);
        UILoader.PopModal().Forget();
        RewardsService.RecieveReward(new(MoneyType.Gold, 500));
        while (!UILoader.IsNoModalShowed()) Host.Run(1 / 60f);
        UILoader.ShowNotiPowerChange(120, 100);
        Host.Run(1);
        Assert.IsType<ScreenShowReward>(UILoader.TopModal);
        var news = Scenes.FindAll<PassingNews>().Single();
        Assert.Equal(0, news.opacity);
        UILoader.PopModal().Forget();
        Host.Run(1);
        Assert.Equal(1, news.opacity);
    }

    [Theory, InlineData(5), InlineData(500)]
    public void Escape_closes_a_gift_and_not_the_page_below_it(int gold)
    {
        Start();
        MoneyService.SetOne(MoneyType.Gold, 1000);
        UILoader.ShowModal(ModalKey.Setting).Forget();
        Host.Run(1);
        var page = UILoader.TopModal;
        RewardsService.RecieveReward(new(MoneyType.Gold, gold));
        Host.Run(1);
        Press(Key.Escape);
        Assert.Same(page, UILoader.TopModal);
    }

    [Theory, InlineData(false), InlineData(true)]
    public void However_many_rewards_there_are_their_button_is_free_and_a_press_beside_them_closes_while_one_on_them_tells(bool onPrize)
    {
        Start();
        UILoader.ShowModal(ModalKey.Toast, new ToastRewardProperties([.. Enumerable.Range(1, 30).Select(gold => new Reward(MoneyType.Gold, gold))], null)).Forget();
        Host.Run(3);
        var window = (ScreenShowReward)UILoader.TopModal!;
        Assert.Same(window.thanks, Ui.At(window.thanks!.OnWindow.Centre)?.Object.GetAbove<Button>());
        var icons = window.rewardAnchor.Object.GetAll<IconView>().ToList();
        window.scroll.Show(icons[^1]);
        Host.Run(.1f);
        Assert.True(window.scroll.OnWindow.Contains(icons[^1].OnWindow.Centre));
        var place = onPrize ? icons[^1].OnWindow.Centre : (icons[^2].OnWindow.Centre + icons[^1].OnWindow.Centre) / 2;
        Input.Push(new(InputKind.PointerDown, place));
        Input.Push(new(InputKind.PointerUp, place));
        Host.Run(1);
        Assert.Equal((!onPrize, onPrize), (UILoader.IsNoModalShowed(), Scenes.FindAll<TooltipView>().Exists(static view => view.title.text != "")));
    }

    [Theory]
    [InlineData(1080, 1920, 10)]
    [InlineData(1080, 1920, 14)]
    [InlineData(1080, 1920, 15)]
    [InlineData(1080, 1920, 34)]
    [InlineData(1080, 1920, 39)]
    [InlineData(1920, 1080, 34)]
    [InlineData(800, 600, 14)]
    public void Beside_his_gifts_stands_what_research_would_gain_and_then_what_has_begun(int wide, int high, int language)
    {
        Start();
        TimeService.Ask().Forget();
        GiveMuch();
        Home.OpenAll();
        foreach (var feature in Enum.GetValues<FeatureType>()) FeatureService.AddFeatureShowed(feature);
        Player.Change<PlayerBuildingResearchPack>().timePurchasePackTeam = TimeService.GetCurrentTime() + TimeUtils.Day;
        MoneyService.SetOne(MoneyType.Chip, 1);
        MoneyService.SetOne(MoneyType.ResearchPoint, 0);
        Locale.Use(language);
        Screen.Resize(new(wide, high));
        var work = BuildingResearchTreeService.GetIdleWork();
        UILoader.ShowModal(ModalKey.Toast, new ToastRewardProperties([.. Enumerable.Range(1, 30).Select(gold => new Reward(MoneyType.Gold, gold))], Features.GetIdle())).Forget();
        Host.Run(3);
        var window = (ScreenShowReward)UILoader.TopModal!;
        Assert.True(work.Count == BuildingResearchTreeService.MostTeams && window.idle2.Object.ActiveSelf);
        Assert.All(work, node => Assert.Contains(node.GetNameWithGain(), window.plan.text));
        Assert.Empty(Look("before", window.Object));
        // the money has gone elsewhere meanwhile
        MoneyService.SetOne(MoneyType.Gold, 0);
        window.idle.Click();
        Assert.True(window.idle.Object.ActiveSelf);
        Assert.All(work, static node => Assert.Null(BuildingResearchTreeService.GetTeamOf(node)));
        MoneyService.SetOne(MoneyType.Gold, 24350);
        Host.Run(1);
        window.idle.Click();
        Host.Run(4);
        Assert.False(window.idle.Object.ActiveSelf);
        Assert.All(work, static node => Assert.NotNull(BuildingResearchTreeService.GetTeamOf(node)));
        Assert.All(work, node => Assert.Contains(node.GetNameLocalize(), window.plan.text));
        Assert.Empty(Look("after", window.Object));
    }

    [Fact]
    public void Who_thanks_while_his_prizes_still_come_sees_them_all_and_need_not_thank_again()
    {
        Start();
        UILoader.ShowModal(ModalKey.Toast, new ToastRewardProperties([.. Enumerable.Range(1, 12).Select(gold => new Reward(MoneyType.Gold, gold))], null)).Forget();
        Host.Run(.4f);
        var window = (ScreenShowReward)UILoader.TopModal!;
        Assert.Contains(window.rewardAnchor.Object.GetAll<NamedIcon>(), static prize => prize.opacity == 0);
        window.thanks!.Press();
        Host.Run(.2f);
        Assert.All(window.rewardAnchor.Object.GetAll<NamedIcon>(), static prize => Assert.Equal(1, prize.opacity));
        Assert.Same(window, UILoader.TopModal);
        Host.Run(1);
        Assert.True(UILoader.IsNoModalShowed());
    }

    /// <summary>Also while the gift is only coming. But he buys nothing there.</summary>
    [Theory, InlineData("", 1.5f, true), InlineData("", .1f, true), InlineData("30", 1.5f, false)]
    public void Who_presses_a_button_behind_a_small_gift_means_that(string price, float after, bool isHeard)
    {
        Start();
        UILoader.ShowModal(ModalKey.Quest).Forget();
        Host.Run(1);
        MoneyService.SetOne(MoneyType.Gold, 24350);
        var (way, presses) = (UILoader.TopModal!.btnBack!, 0);
        (way.price, way.Clicked) = (price, () => presses++);
        UILoader.ShowModal(ModalKey.Toast, new ToastRewardProperties([new(MoneyType.Gold, 10)], null)).Forget();
        Host.Run(after);
        Assert.IsType<ScreenShowReward>(UILoader.TopModal);
        foreach (var kind in (InputKind[])[InputKind.PointerDown, InputKind.PointerUp]) Input.Push(new(kind, way.OnWindow.Centre));
        Host.Run(1.5f);
        Assert.Equal((isHeard ? 1 : 0, typeof(ScreenQuest)), (presses, UILoader.TopModal!.GetType()));
    }

    [Fact]
    public void A_small_gift_waits_for_his_thanks_and_who_says_them_twice_buys_nothing()
    {
        Start();
        UILoader.ShowModal(ModalKey.Quest).Forget();
        Host.Run(1);
        MoneyService.SetOne(MoneyType.Gold, 24350);
        var (below, bought) = (UILoader.TopModal!.btnBack!, 0);
        (below.price, below.Clicked) = ("30", () => bought++);
        UILoader.ShowModal(ModalKey.Toast, new ToastRewardProperties([new(MoneyType.Gold, 10)], null)).Forget();
        Host.Run(20);
        Assert.IsType<ScreenShowReward>(UILoader.TopModal);
        Press();
        for (var step = 0; step < 600 && UILoader.TopModal is ScreenShowReward; step++) Host.Step();
        Host.Run(.3f);
        Press();
        Assert.Equal((0, typeof(ScreenQuest)), (bought, UILoader.TopModal!.GetType()));
        Host.Run(2);
        Press();
        Assert.Equal(1, bought);

        void Press()
        {
            foreach (var kind in (InputKind[])[InputKind.PointerDown, InputKind.PointerUp]) Input.Push(new(kind, below.OnWindow.Centre));
            Host.Run(.1f);
        }
    }

    /// <summary>In a battle the settings stay open below the list of languages, and anywhere below the account.</summary>
    [Fact]
    public void The_settings_name_the_language_and_the_player_as_they_are_now()
    {
        Start();
        Scenes.Register(SceneConstant.BattleHome, static () => SceneConstant.Battle = new("battle"));
        Scenes.Load(SceneConstant.BattleHome).Forget();
        Host.Run(.1f);
        UILoader.ShowModal(ModalKey.Setting).Forget();
        Host.Run(1);
        var settings = (ScreenSetting)UILoader.TopModal!;
        Assert.Equal("English", settings.language.text);
        UILoader.ShowModal(ModalKey.Language).Forget();
        Host.Run(1);
        UILoader.TopModal!.Object.GetAll<Button>().Find(static button => button.text == "Deutsch")!.Press();
        Host.Run(1);
        Assert.Equal((settings, "Deutsch"), (UILoader.TopModal, settings.language.text));

        BackendManager.Init();
        LoginActionWrapper.Rename("Wick").Forget();
        Host.Run(1);
        Assert.Equal("Wick", settings.account.text);
    }

    [Fact]
    public void A_language_that_is_chosen_is_spoken_at_once_and_kept()
    {
        Start();
        UILoader.ShowModal(ModalKey.Language).Forget();
        Host.Run(.5f);
        Button Choice(string name) => UILoader.TopModal!.Object.GetAll<Button>().Find(button => button.text == name)!;
        Choice("English").Press();
        Host.Run(.5f);
        Assert.True(UILoader.IsCurrentModal(ModalKey.Language));
        Choice("Deutsch").Press();
        Host.Run(3);
        Assert.True(UILoader.IsNoModalShowed());
        Assert.Equal("Einstellungen", Texts.Get("setting", "title"));
        Host.End();
        Host.Start();
        Preferences.Open(folder);
        Texts.Language = "en";
        DataPlayer.InitNew();
        Assert.Equal(15, SettingService.setting.language);

        // also by the first picture of the next start
        AppScenes.Register();
        Scenes.Load(SceneConstant.SplashScene).Forget();
        Host.Run(.2f);
        Assert.Contains(Scenes.FindAll<ScreenSplash>().Single().Object.GetAll<Text>(), text => text.text == Texts.Get("common", "splash_line"));
        Assert.Equal("de", Texts.Language);
    }
}
