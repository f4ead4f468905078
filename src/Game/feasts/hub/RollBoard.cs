namespace Lanternhold;

/// <summary>
/// A board of things on which a light walks from one to the next, quickly and then ever slower, until it stays at what was won already.
/// A press on the board ends the wait.
/// </summary>
public abstract class RollBoard : Group
{
    /// <summary>How much longer the light stays at the last places than at the first.</summary>
    const float slower = 5;
    const float blink = .12f;
    const int blinks = 6;
    /// <summary>So much larger than a place is the light on it.</summary>
    const float around = 16;

    [Field(Required = true)] public Image frameFocus = null!;
    /// <summary>Seconds that it stays at the first places, and for which it walks.</summary>
    [Field] public float delayTimeJumpSlot = .05f, maxAnimTime = 1;
    /// <summary>What is heard at each place, and at the last one.</summary>
    [Field(Names = typeof(Sound))] public string step = "", arrived = "";

    bool hurries;

    /// <summary>The light is on its way: nothing else can be won meanwhile.</summary>
    public bool Walks { get; private set; }

    public override void OnCreate()
    {
        base.OnCreate();
        Touch.Click = _ => Hurry();
    }

    public void Hurry() => hurries = true;

    /// <summary>Done when the light has arrived, for whoever wants to see it. Whoever shows the purse hears of what was won then, or when the board is left.</summary>
    protected async Task Walk(IReadOnlyList<Element> places, Element goal, bool isSeen = true)
    {
        (Walks, hurries) = (true, false);
        try { if (isSeen) await Wander(places, goal); }
        finally
        {
            Walks = false;
            EventManager.Emit(EventName.Resources.UpdateResource);
        }
    }

    async Task Wander(IReadOnlyList<Element> places, Element goal)
    {
        frameFocus.Object.SetActive(true);
        var last = goal;
        for (var time = 0f; time < maxAnimTime && places.Count > 1 && !hurries;)
        {
            Element next;
            do next = Rng.Game.Pick(places); while (next == last);
            Light(last = next, step);
            var part = time / maxAnimTime;
            var delay = delayTimeJumpSlot * (1 + slower * part * part);
            await Wait.Seconds(delay, Clock.Unscaled, WhileAlive);
            time += delay;
        }
        Light(goal, arrived);
        goal.Object.Swell(1.15f, .3f).On(Clock.Unscaled);
        HapticService.PlayMedium();
        for (var i = 0; i < blinks && !hurries; i++)
        {
            await Wait.Seconds(blink, Clock.Unscaled, WhileAlive);
            frameFocus.opacity = i % 2 == 0 ? .25f : 1;
        }
        frameFocus.opacity = 1;
        frameFocus.Object.SetActive(false);
    }

    void Light(Element place, string sound)
    {
        frameFocus.WindowPosition = place.OnWindow.Centre;
        frameFocus.Object.LocalScale = new((place.Inside.Width + around) / frameFocus.Inside.Width);
        if (sound != "") SoundManager.Play(sound);
    }
}
