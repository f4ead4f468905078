namespace Lanternhold;

/// <summary>
/// The one thing at home that helps most in the next battle: what it is, what it brings, and a press that does it.
/// Then the next one comes, until there is none. The template is "Prefabs/next_step".
/// </summary>
public sealed class NextStep : Group
{
    /// <summary>Seconds for which a tick is seen: after the last one longer, since whoever presses on would send the hero away.</summary>
    const float seen = .8f, last = 1.8f, going = .3f;

    /// <summary>Nobody sees it any more, but it still holds the mark of the keys.</summary>
    const float gone = .01f;

    /// <summary>How quickly it comes, and goes: a hand on its way to it still gets there.</summary>
    const float hurry = 5, leaves = 2.5f;

    /// <summary>Seconds before it first comes: who has something to say at home has begun by then.</summary>
    const float quiet = 1;

    [Field(Required = true)] public StrongerRow row = null!;
    [Field(Required = true)] public Element title = null!;

    Floating place = null!;
    QuickHelp? help;
    bool isTaken;
    float there = -quiet * hurry;

    public override void OnCreate()
    {
        base.OnCreate();
        row.go.Clicked = Take;
        place = new(this, Floats.Offer) { Scale = Object.LocalScale.X };
        new Listeners
        {
            { EventName.Feature.UnlockFeature, Look }, { EventName.Ui.PopModalHomeCheck, Look }, { EventName.Ui.CheckHomeNoti, Look }, { EventName.Resources.UpdateResource, Look },
        }.Begin(EventManager, WhileAlive);
        Look();
    }

    /// <summary>One thing at a time: it waits until all is said, and stays away where it has no room, and while somebody rides.</summary>
    public override void OnLateFrame()
    {
        if (UILoader.TopModal != null) return;
        Object.LocalPosition = default;
        place.Lay(OnWindow.Centre / Screen.Scale);
        if (isTaken) return;
        var comes = (there > 0 || Ui.TakesInput && !UILoader.IsInTransition) && !Places.Has(Floats.Speech) && !StepsAside.IsWanted;
        there = Math.Clamp(there + Time.UnscaledDelta * (comes ? hurry : -leaves), Math.Min(there, 0), 1);
        // what lies behind it was pressed while it was not there
        interactable = comes ? there == 1 && place.Seen == 1 : interactable && there > 0;
        opacity = Math.Max(there, 0) * place.Seen;
    }

    /// <summary>What he has not been told of yet has a notice first.</summary>
    static QuickHelp? Next => Features.GetHelp(static feature => feature.IsMet);

    void Look()
    {
        if (isTaken) return;
        help = Next;
        Object.SetActive(help != null);
        if (help == null) return;
        // the one before was taken
        row.go.interactable = true;
        row.done.Object.SetActive(false);
        row.SetData(help);
    }

    void Take()
    {
        if (isTaken || help == null) return;
        isTaken = true;
        help.Take();
        row.Done();
        // below the tick it keeps the mark of the keys: a second press starts no battle
        row.go.Object.SetActive(true);
        (row.go.interactable, row.go.text, row.go.price) = (false, "", "");
        this.FadeTo(gone, going).On(Clock.Unscaled).After(Next == null ? last : seen).Then(() =>
        {
            (isTaken, opacity) = (false, 1);
            Look();
        });
    }
}
