namespace Lanternhold;

/// <summary>What becomes of something that has finished blinking.</summary>
public enum StatusType { Active, InActive }

/// <summary>When something begins to blink: once it is made, each time it is shown, or when somebody says so.</summary>
public enum ApperTypes { Awake, OnEnable, Calling }

/// <summary>
/// Lets an element blink some times, and then shows or hides it for good:
/// <c>&lt;FadeInOutTransition apperType="OnEnable" startValue="1" isLoop="true" loopCount="2" /&gt;</c>
/// </summary>
public sealed class FadeInOutTransition : Component
{
    [Field] public StatusType status;
    [Field] public ApperTypes apperType;
    /// <summary>Seconds of one blink, which goes from the end value to the start value and back.</summary>
    [Field] public float fadeDuration = .5f;
    [Field] public float startValue, endValue = 1;
    /// <summary>So many blinks, and half of one more.</summary>
    [Field] public bool isLoop;
    [Field] public int loopCount;
    /// <summary>An event of the game that ends it early.</summary>
    [Field(Names = typeof(EventName))] public string eventId = "None";

    Tween fade;

    Element Shown => Get<Element>()!;

    public override void OnCreate()
    {
        if (apperType == ApperTypes.Awake) Animate();
    }

    public override void OnEnable()
    {
        if (eventId != "None") new Listeners { { new Event(eventId), FinishDuration } }.Begin(EventManager, WhileActive);
        if (apperType == ApperTypes.OnEnable) Animate();
    }

    public void Animate()
    {
        fade.Kill();
        var halves = isLoop && loopCount > 0 ? 2 * loopCount + 1 : 2;
        Shown.opacity = endValue;
        fade = Shown.FadeTo(startValue, fadeDuration / 2).Repeat(halves, Loop.Yoyo).Then(FinishDuration);
    }

    public void FinishDuration()
    {
        fade.Kill();
        Shown.opacity = 0;
        Object.SetActive(status == StatusType.Active);
    }
}

/// <summary>Lets the text that it stands in pulse as long as it is seen.</summary>
public sealed class FadeInOutForAElementTransition : Component
{
    [Field] public float time = .5f;

    Tween pulse;

    public override void OnEnable() => pulse = Get<Text>()!.FadeTo(0, time).Repeat(loop: Loop.Yoyo);

    public override void OnDisable() => pulse.Kill();
}
