namespace Lanternhold.Tests;

/// <summary>What closes, what stays, and what can be read, when two things happen at once.</summary>
public sealed class ClosingTests : OwnFolder
{
    public ClosingTests()
    {
        Host.Start();
        Preferences.Open(folder);
        Preferences.Set("accepted_policy", 1);
        AppScenes.Register();
        Scenes.Load(SceneConstant.LoaderScene).Forget();
        Host.Run(7);
        MoneyService.SetOne(MoneyType.Gem, 100);
        UILoader.ShowModal(ModalKey.Setting).Forget();
        Host.Run(1);
    }

    static float Gems => MoneyService.GetMoney(MoneyType.Gem).number;

    static void Tap(int finger, Vector2 at)
    {
        Input.Push(new(InputKind.PointerDown, at, finger));
        Input.Push(new(InputKind.PointerUp, at, finger));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(2)]
    public void Two_thumbs_close_the_rewards_once_and_nothing_below(int stepsApart)
    {
        var told = 0;
        EventManager.Listen(EventName.Ui.ToastRewardPopSuccess, _ => told++);
        RewardsService.RecieveReward(new Reward(MoneyType.Gold, 50));
        Host.Run(3);
        Tap(0, UILoader.TopModal!.thanks!.OnWindow.Centre);
        for (var step = 0; step < stepsApart; step++) Host.Step();
        Tap(1, new(100, 1700));
        Host.Run(2);
        Assert.Equal((ModalKey.Setting, 1), (UILoader.TopModal?.Object.Name, told));
    }

    void Edit(Func<string, Task<bool>> onChange)
    {
        UILoader.ShowModal("screen_edit_text", new ScreenEditTextProperty("", "", new Resource(MoneyType.Gem, 10), onChange)).Forget();
        Host.Run(1);
        ((ScreenEditText)UILoader.TopModal!).confirmButton.Press();
    }

    [Fact]
    public void A_text_is_paid_once_although_something_else_opened_meanwhile()
    {
        Edit(async _ =>
        {
            UILoader.ShowModal(ModalKey.Confirm, new ConfirmProperty("Well named", "")).Forget();
            await Wait.Seconds(1, Clock.Unscaled);
            return true;
        });
        Host.Run(3);
        Assert.Equal((ModalKey.Confirm, false, 90), (UILoader.TopModal?.Object.Name, UILoader.IsShowModal("screen_edit_text"), Gems));
    }

    [Fact]
    public void Who_closes_the_text_before_the_answer_keeps_the_window_below()
    {
        Edit(async _ => { await Wait.Seconds(1, Clock.Unscaled); return true; });
        Host.Run(.3f);
        Input.Push(new(InputKind.KeyDown, Key: Key.Escape));
        Input.Push(new(InputKind.KeyUp, Key: Key.Escape));
        Host.Run(3);
        Assert.Equal(ModalKey.Setting, UILoader.TopModal?.Object.Name);
    }

    static Tooltip Thing(SceneObject canvas, string name)
    {
        var thing = new SceneObject(name, canvas, active: false);
        thing.Add<Panel>();
        var tip = thing.Add<Tooltip>();
        tip.title = name;
        thing.SetActive(true);
        return tip;
    }

    [Fact]
    public void What_is_told_stays_when_what_was_pointed_at_before_goes()
    {
        var canvas = new SceneObject("canvas");
        canvas.Add<Canvas>();
        var (before, now) = (Thing(canvas, "before"), Thing(canvas, "now"));
        before.Get<Element>()!.Touch.Hint!(true);
        before.Get<Element>()!.Touch.Hint!(false);
        now.Get<Element>()!.Touch.Hint!(true);
        before.Object.SetActive(false);
        Host.Run(.2f);
        Assert.Equal("now", Assert.Single(Scenes.FindAll<TooltipView>()).title.text);
    }

    [Fact]
    public void A_notice_that_is_said_again_while_it_fades_can_be_read()
    {
        UILoader.ShowNotification("locked");
        Host.Run(1.9f);
        UILoader.ShowNotification("locked");
        Host.Run(.5f);
        Assert.Equal(1, Assert.Single(Scenes.FindAll<ShortNotificationView>()).opacity, .01f);
    }

    [Fact]
    public void A_notice_ends_with_its_window()
    {
        UILoader.ShowNotification("You need 3 more");
        Host.Run(.5f);
        Assert.Single(Scenes.FindAll<ShortNotificationView>());
        UILoader.PopModal().Forget();
        Host.Run(.5f);
        Assert.Empty(Scenes.FindAll<ShortNotificationView>());
    }

    [Fact]
    public void What_was_said_outside_of_windows_waits_until_they_have_gone()
    {
        while (UILoader.TopModal != null) { UILoader.PopModal().Forget(); Host.Run(.5f); }
        UILoader.ShowNotification("Something new");
        Host.Run(1);
        WindowPreview.Open(ModalKey.ResourceInfo).Forget();
        Host.Run(5);
        var notice = Assert.Single(Scenes.FindAll<ShortNotificationView>());
        Assert.Equal(0, notice.opacity);
        UILoader.PopModal().Forget();
        Host.Run(1);
        Assert.Equal(1, notice.opacity);
        Host.Run(4);
        Assert.False(notice.IsActive);

        // who has read it needs it no more
        UILoader.ShowNotification("Something new");
        Host.Run(1.6f);
        WindowPreview.Open(ModalKey.ResourceInfo).Forget();
        Host.Run(2);
        UILoader.PopModal().Forget();
        Host.Run(1);
        Assert.Empty(Scenes.FindAll<ShortNotificationView>());
    }
}
