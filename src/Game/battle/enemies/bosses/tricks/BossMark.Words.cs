namespace Lanternhold;

// What is read on it: what a place is good for, or what a blow costs.
public sealed partial class BossMark
{
    /// <summary>What becomes there of a boss who is led to it.</summary>
    [Field] public PictureView? then;

    /// <summary>On what strikes the hero he reads how much of the keep's light that costs, beside a picture of the lantern.</summary>
    [Field] public SceneObject? cost;
    [Field] public WordsView? price;

    /// <summary>Below a place to go to one reads what it is good for, and beside the hero what a blow costs: there, in pixels of the window. Nothing else is read on it.</summary>
    public Rect? Sign => cost is { ActiveSelf: true } ? Camera.ToWindow(cost.Position, sign) : IsGoal && !IsHidden && (Object.GetBelow<WordsView>() as View ?? Object.GetBelow<PictureView>()) != null ? Camera.ToWindow(Place + signs * Object.LocalScale, sign * Object.LocalScale) : null;
    static readonly Vector2 signs = new(0, -1.4f), sign = new(1.5f, .6f);

    /// <summary>One reads on it what it is good for, and how much.</summary>
    public void Tell(Picture? what, string much)
    {
        Object.GetBelow<PictureView>()?.Picture = what;
        Object.GetBelow<WordsView>()?.text = much;
    }

    /// <summary>So far below the middle of a ring, as a part of its width, its price lies; of what is larger it lies so far from the hero's middle: below him, or where it is calm somewhere, on his other side.</summary>
    const float low = .62f;
    static readonly Vector2 middle = new(0, .8f), beside = new(1.7f, 1.9f);

    /// <summary>Only what will find him first has one.</summary>
    void ShowPrice()
    {
        if (cost == null) return;
        var toll = Shown.Find(static mark => !mark.IsGoal && !mark.IsTurning && !mark.Spares && BossTrick.IsIn(mark)) == this ? by?.Unit.Get<BossTrick>()?.Toll ?? "" : "";
        cost.SetActive(toll != "");
        if (toll == "") return;
        price!.text = toll;
        cost.Position = Far < large ? Place - new Vector2(0, low * Radius) : BossTrick.HeroPlace + middle + beside * (Safe > 0 ? (BossTrick.HeroPlace - Place).Direction() : -Vector2.UnitY);
    }
}
