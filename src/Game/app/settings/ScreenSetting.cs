namespace Lanternhold;

/// <summary>The player's settings. Each takes effect at once and is kept.</summary>
public sealed class ScreenSetting : ModalCommon
{
    [Field(Required = true)] public Element lines = null!;
    [Field(Required = true)] public Slider music = null!, sounds = null!;
    [Field(Required = true)] public ToggleGroup speeds = null!;
    [Field(Required = true)] public Toggle fullScreen = null!, hpBars = null!, shadows = null!, fewerEffects = null!, pauseAway = null!;
    [Field(Required = true)] public Button language = null!, account = null!, giftCode = null!, quit = null!;
    [Field(Required = true)] public Text version = null!;

    /// <summary>What the panel has above and below its lines.</summary>
    const float around = 338;

    protected override void OnPrepareSet()
    {
        var setting = SettingService.setting;
        (music.value, sounds.value) = (setting.musicVolume, setting.soundVolume);
        music.Changed = setting.SetMusicVolume;
        sounds.Changed = setting.SetSoundVolume;

        Bind(fullScreen, Screen.IsFull(), static on => { if (on != Screen.IsFull()) Screen.ToggleFull(); });
        Bind(hpBars, SettingService.GetEnableHpBar(), SettingService.SetEnableHpBar);
        Bind(shadows, SettingService.GetEnableShadow(), SettingService.SetEnableShadow);
        Bind(fewerEffects, SettingService.GetEnableLimitVfx(), SettingService.SetEnableLimitVfx);
        Bind(pauseAway, SettingService.GetEnablePauseAway(), SettingService.SetEnablePauseAway);

        var steps = speeds.Object.GetAll<Toggle>(inactive: true);
        for (var i = 0; i < steps.Count; i++)
        {
            var speed = i + 1;
            foreach (var name in steps[i].Object.GetAll<Text>(inactive: true)) name.text = SettingService.NameOfSpeed(speed);
            Bind(steps[i], SettingService.GetSpeed() == speed, on => { if (on) SettingService.SetSpeed(speed); });
        }

        language.Clicked += () => UILoader.ShowModal(ModalKey.Language).Forget();
        giftCode.Object.SetActive(UILoader.CanOpen(ModalKey.ScreenGiftCode));
        giftCode.Clicked += () => UILoader.ShowModal(ModalKey.ScreenGiftCode).Forget();
        quit.Clicked += () => BackKeyManager.AskQuit().Forget();
        // one that is not kept is left by its own door
        quit.Object.SetActive(!SceneConstant.IsInAnyBattle || BackKeyManager.IsBattleKept());
        // who asks for help will be asked for it
        version.Touch.Click = _ =>
        {
            Clipboard.Write(DeviceId.Current);
            UILoader.ShowNotification("common", "copied");
        };
        // both are changed in windows over this one
        UpdateOn(EventName.Ui.PopModalHomeCheck, EventName.Login.Changed);
        UpdateView();
    }

    protected override void UpdateView()
    {
        language.text = LanguageService.NameOf(SettingService.setting.language);
        account.text = U.Plain(LoginActionWrapper.GetUserName());
        version.text = $"{Texts.Get("setting", "keeper", DeviceId.Current)}     {Texts.Get("setting", "version", AppVersion.Current)}";
    }

    /// <summary>A key fills the screen, too, and the window may get another shape by that.</summary>
    public override void OnFrame()
    {
        base.OnFrame();
        panel!.height = lines.Inside.Height + around;
        if (fullScreen.on != Screen.IsFull()) fullScreen.on = Screen.IsFull();
    }

    static void Bind(Toggle toggle, bool on, Action<bool> changed)
    {
        toggle.on = on;
        toggle.Changed = changed;
    }
}
