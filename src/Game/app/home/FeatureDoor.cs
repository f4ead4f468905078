namespace Lanternhold;

/// <summary>
/// A button that leads to a feature. Until that is unlocked it is grey and says what opens it. Without a window behind it there is no door.
/// When it opens and what waits there says the <see cref="Feature"/> that begins in its window.
/// </summary>
public sealed class FeatureDoor : NewsButton
{
    /// <summary>The window behind it.</summary>
    [Field] public string screenKey = "";
    [Field(Required = true)] public Image drawing = null!;
    [Field(Required = true)] public Text title = null!;
    [Field] public Element? locked;
    [Field] public Text? opens;
    [Field] public Badge? badge;

    /// <summary>What it is, in a sentence: that of its feature, unless the template has one.</summary>
    [Field] public Text? words;
    /// <summary>Stands out behind the place where the player is.</summary>
    [Field] public Element? here;

    /// <summary>Where it stands among others it comes and goes with what is behind it; they say which of them are seen.</summary>
    internal HomeDoors? row;

    /// <summary>There is something behind it for the player, or the next win opens it.</summary>
    internal bool IsDue { get; private set; }

    /// <summary>What its window is opened with, where that needs something to show.</summary>
    public Func<object>? Property { get; set; }

    /// <summary>Why nobody can go in now, though it is open; nothing when he can.</summary>
    public Func<string?>? Closed
    {
        get;
        set
        {
            field = value;
            if (IsLooking) UpdateView();
        }
    }

    string open = "";

    /// <summary>What must be unlocked; nothing for what is always open.</summary>
    public FeatureType? feature => Features.Behind(screenKey)?.Needs;

    bool IsHere => here != null && Object.GetAbove<Window>()?.Object.Name == screenKey;

    internal bool IsLocked => !IsHere && feature is { } needed && !FeatureService.IsUnlockFeature(needed);

    /// <summary>It is open, but the notice about it was not shown yet.</summary>
    bool IsUntold => !IsHere && feature is { } needed && FeatureService.IsUnlockFeature(needed) && !FeatureService.IsShowedFeature(needed);

    /// <summary>He has been told of it, was not there yet, and can do something there.</summary>
    bool IsNew => FeatureService.IsNews(type => LeadsTo(type) && Features.Of(type) is { } told && (told.News == null || Features.CountNews(told.Window) > 0));

    public override bool Calls => badge is { Object.ActiveSelf: true };

    bool LeadsTo(FeatureType type) => Features.Behind(screenKey) is { } behind && SharedDoor.Leads(behind, type);

    /// <summary>The door here that leads to a feature, if there is one: its own, or the one that it shares.</summary>
    public static FeatureDoor? To(FeatureType type)
    {
        var doors = Scenes.FindAll<FeatureDoor>().FindAll(door => door.LeadsTo(type));
        return doors.Find(static door => Features.Behind(door.screenKey) is not SharedDoor) ?? doors.FirstOrDefault();
    }

    public override void OnCreate()
    {
        base.OnCreate();
        if (!UILoader.CanOpen(screenKey)) { Object.SetActive(false); return; }
        open = colours;
        Clicked += Enter;
        here?.Object.SetActive(IsHere);
        if (words is { text: "" } && feature is { } named) words.text = FeatureService.GetDescription(named);
        if (IsHere)
        {
            explains = true;
            (drawing.width, drawing.height, drawing.y, title.y) = (124, 124, -18, -32);
            title.Use("number");
        }
        BeginLooking();
    }

    bool IsAtHome => here != null || Object.GetAbove<ScreenMainMenu>() != null;

    protected override void UpdateView()
    {
        var isLocked = IsLocked;
        if (IsUntold) FeatureService.TryAddQueueUnlockFeature(feature!.Value);
        // a lock is only on what the next win opens
        IsDue = !(row != null && Features.Behind(screenKey)?.Door?.IsThere?.Invoke() == false) && !(isLocked && FeatureService.IsFarAhead(feature!.Value));
        if (row == null && IsAtHome) Object.SetActive(IsDue);
        if (open != "") colours = isLocked || Closed?.Invoke() != null ? "main=slate" : open;
        drawing.faded = isLocked;
        title.colour = isLocked ? Tint.Parse("#D9C8F0") : Tint.White;
        locked?.Object.SetActive(isLocked);
        if (opens != null && isLocked) opens.text = WorldMapService.GetFullLocalizeWithoutDiff(FeatureService.GetUnlockStage(feature!.Value));
        var calls = !isLocked && !IsHere && (IsNew || (IsAtHome ? NotificationService.Calls(screenKey) : NotificationService.HasNews(screenKey)));
        Call(calls, calls && NotificationService.IsForGrowth(screenKey));
    }

    void Call(bool calls, bool isForGrowth)
    {
        if (badge == null) return;
        badge.Count = calls ? 1 : 0;
        badge.IsForGrowth = isForGrowth;
    }

    /// <summary>These are behind it.</summary>
    internal void CallFor(List<FeatureDoor> doors)
    {
        var calling = doors.FindAll(static door => door.Calls);
        Call(calling.Count > 0, calling.Count > 0 && calling.TrueForAll(static door => NotificationService.IsForGrowth(door.screenKey)));
    }

    void Enter()
    {
        if (IsHere)
        {
            Refuse();
            return;
        }
        if (feature is { } needed && !FeatureService.IsUnlockFeature(needed)) UILoader.ShowNotificationWithIcon(FeatureService.GetUnlockCondition(needed), "lock");
        else if (Closed?.Invoke() is { } reason) UILoader.ShowNotification(reason);
        else
        {
            // who finds it himself needs no notice
            if (feature is { } found && !FeatureService.IsShowedFeature(found))
            {
                FeatureService.AddFeatureShowed(found);
                UpdateView();
            }
            Go().Forget($"The way to {screenKey}");
        }
    }

    async Task Go()
    {
        // the keep is below all other places
        if (here != null && screenKey == ScreenKey.MainMenu && UILoader.TopModal is { } before) { await before.OnPressPop(); return; }
        if (Features.Behind(screenKey)?.Door?.MayEnter is { } mayEnter && !await mayEnter()) return;
        if (here != null && UILoader.TopModal is { } place) NotificationService.Look(place.Object.Name);
        // from one place to the next the one before does not stay open, and an outing ends at home; it is seen until the new one covers it
        var leavesAll = here != null || UILoader.IsCurrentModal(ModalKey.GameMode);
        await UILoader.ShowModal(screenKey, Property?.Invoke());
        if (leavesAll) UILoader.RemoveModalsBelow();
    }
}
