namespace Lanternhold;

/// <summary>Base of all questions. Unless a class says otherwise, an answer closes the window first and then takes effect, so that it may open another.</summary>
public abstract class ConfirmWindow<T> : ModalGeneric<T>, IQuestion where T : ConfirmProperty
{
    [Field(Required = true)] public Text title = null!, contentLocalize = null!;
    [Field(Required = true)] public Button buttonYes = null!;
    [Field] public Button? buttonNo, buttonLater;

    protected override void OnPrepareSet()
    {
        buttonYes.Clicked += () => OnYes().Forget("Answering yes");
        if (buttonNo != null) buttonNo.Clicked += () => OnNo().Forget("Answering no");
        if (buttonLater != null) buttonLater.Clicked += () => CloseThen(null).Forget("Answering later");
    }

    protected override void OnPropertySet()
    {
        (title.text, contentLocalize.text) = (Property.titleLocalize, Property.contentLocalize);
        if (Property.yesText is { } yes) buttonYes.text = yes;
        if (Property.noText is { } no && buttonNo != null) buttonNo.text = no;
        if (buttonLater != null && Property.mayWait)
        {
            buttonLater.Object.SetActive(true);
            // three share the room of two
            foreach (var button in (Button?[])[buttonNo, buttonLater, buttonYes]) button?.textStyle = "button";
        }
        if (!Property.isHarmful || buttonNo == null) return;
        // the answer that invites is green, on the right, and that of the Enter key
        (buttonYes.colours, buttonYes.main, buttonNo.colours, buttonNo.main) = ("main=red", false, "main=green", true);
        buttonNo.Object.SetAsLastSibling();
    }

    protected override bool MayLeave => Property is { isHint: true };

    protected virtual Task OnYes() => CloseThen(Property?.yesBtn);
    protected virtual Task OnNo() => CloseThen(Property?.noBtn);
    public override Task OnPressPop() => Property is { mayWait: true } ? CloseThen(null) : OnNo();

    protected async Task CloseThen(Action? act)
    {
        // two fingers, two answers: the first one counts
        if (Leaves) return;
        await UILoader.PopModal(Object.Name);
        act?.Invoke();
    }
}

public class ScreenConfirm : ConfirmWindow<ConfirmProperty>;

public sealed class ScreenConfirmIcon : ConfirmWindow<ConfirmIconProperty>
{
    protected override void OnPropertySet()
    {
        base.OnPropertySet();
        buttonYes.icon = AdsService.Icon;
    }
}

/// <summary>Stays open; what it was opened with closes it.</summary>
public sealed class ScreenConfirmGetData : ConfirmWindow<ConfirmProperty>
{
    protected override Task OnYes() { Property.yesBtn?.Invoke(); return Task.CompletedTask; }
    protected override Task OnNo() { Property.noBtn?.Invoke(); return Task.CompletedTask; }
    public override Task OnPressPop() => CloseThen(null);
}

/// <summary>Yes only counts with the right text. Stays open; what it was opened with closes it.</summary>
public sealed class ScreenConfirmEnterText : ConfirmWindow<ConfirmEnterTextProperty>
{
    [Field(Required = true)] public InputField inputFieldConfirm = null!;

    protected override Task OnYes()
    {
        if (inputFieldConfirm.text == Property.confirmText) Property.yesBtn?.Invoke();
        else UILoader.ShowNotification("common", "wrong_input");
        return Task.CompletedTask;
    }

    protected override Task OnNo() { Property.noBtn?.Invoke(); return Task.CompletedTask; }
    public override Task OnPressPop() => CloseThen(null);
}

public sealed class ScreenConfirmWithReward : ConfirmWindow<ConfirmWithRewardProperty>
{
    [Field(Required = true)] public RewardsView rewardsView = null!;

    protected override void OnPropertySet()
    {
        base.OnPropertySet();
        rewardsView.InitOrUpdateView(Property.rewards ?? []);
    }
}

/// <summary>The game is too old to go on. Yes opens the page with the new one and leaves the window open.</summary>
public sealed class ScreenForceUpdate : ScreenConfirm
{
    protected override void OnPropertySet()
    {
        base.OnPropertySet();
        buttonNo?.Object.SetActive(Property.noBtn != null);
    }

    protected override Task OnYes() { Property.yesBtn?.Invoke(); return Task.CompletedTask; }
}
