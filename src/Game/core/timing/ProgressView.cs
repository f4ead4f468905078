namespace Lanternhold;

/// <summary>Shows a timer as a filling picture or bar and, with a text, as a countdown. Redraws when the timer has moved.</summary>
public class ProgressView : Component
{
    [Field] public Image? image;
    [Field] public Bar? slider;
    [Field] public Text? timeCountDown;

    /// <summary>The picture empties instead of filling.</summary>
    [Field] public bool isReverse;

    /// <summary>Shows how much of the timer's whole range has passed, of which the timer is only the rest.</summary>
    [Field] public bool isSetRangeTime;

    ProgressThread? source;
    (float Current, float Max) shown;
    int shownSeconds = int.MinValue;
    Action? full;

    /// <summary>Follows another timer, or none.</summary>
    public void SetSource(ProgressThread? thread)
    {
        source = thread;
        shownSeconds = int.MinValue;
        UpdateView();
    }

    /// <summary>Called once, when the view is full.</summary>
    public void SetCallBack(Action? action) => full = action;

    /// <summary>Says that the time is not known.</summary>
    public void SetTimeError() => timeCountDown?.text = "##########";

    /// <summary>How full the view is, 0 to 1.</summary>
    public float FillAmount
    {
        get => slider != null ? slider.value : image == null ? Reversible(0) : Reversible(image.fill);
        set
        {
            if (slider != null) slider.value = value;
            else if (image != null) image.fill = Reversible(value);
        }
    }

    public void UpdateView()
    {
        if (source is not { CooldownMax: not 0 } timer)
        {
            FillAmount = Reversible(0);
            return;
        }
        var (current, max) = shown = (timer.CooldownCurrent, timer.CooldownMax);
        var passed = timer.MaxRangeTime - max + current;
        ShowSeconds((int)(isSetRangeTime ? passed : max - current));
        var span = timer.EndTime - timer.StartTime;
        FillAmount = isSetRangeTime ? passed / timer.MaxRangeTime : timer.StartTime == -1 ? current / max : (current + (span - max)) / span;
        if (FillAmount < 1 || full == null) return;
        var call = full;
        full = null;
        call();
    }

    void ShowSeconds(int seconds)
    {
        if (timeCountDown == null || seconds == shownSeconds) return;
        shownSeconds = seconds;
        timeCountDown.text = TimeUtils.ToTimeSpanString2(seconds);
    }

    float Reversible(float fill) => isReverse ? 1 - fill : fill;

    public override void OnFrame()
    {
        if (source != null && shown != (source.CooldownCurrent, source.CooldownMax)) UpdateView();
    }

    public override void OnDisable()
    {
        SetSource(null);
        full = null;
    }
}
