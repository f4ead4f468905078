namespace Lanternhold;

// What is read on it: what a place is good for, or what a blow costs.
public sealed partial class BossMark
{
    /// <summary>What becomes there of a boss who is led to it.</summary>
    [Field] public PictureView? then;

    /// <summary>On what strikes the hero he reads how much of the keep's light that costs, beside a picture of the lantern.</summary>
    [Field] public SceneObject? cost;
    [Field] public WordsView? price;

    /// <summary>Half of what is kept around a drawing, and around what a blow costs, in world units.</summary>
    static readonly Vector2 drawing = new(.5f), sign = new(1.5f, .6f);
    static readonly List<WordsView> figures = [];
    static readonly List<PictureView> drawings = [];
    static readonly List<Rect> signs = [];

    /// <summary>What a place to go to is good for, wherever on it that stands, and beside the hero what a blow costs: there, in pixels of the window, nothing else is read.</summary>
    public List<Rect> Signs
    {
        get
        {
            signs.Clear();
            if (cost is { ActiveSelf: true }) signs.Add(Camera.ToWindow(cost.Position, sign));
            if (!IsGoal || IsHidden) return signs;
            figures.Clear();
            drawings.Clear();
            foreach (var one in Object.GetAll(into: figures)) if (one.text != "") signs.Add(Camera.ToWindow(one.Area.Centre, one.Area.Size / 2));
            foreach (var one in Object.GetAll(into: drawings)) if (one.Picture != null) signs.Add(Camera.ToWindow(one.Object.Position, drawing * one.Object.Scale));
            return signs;
        }
    }

    /// <summary>One reads on it what it is good for, and how much.</summary>
    public void Tell(Picture? what, string much)
    {
        Object.GetBelow<PictureView>()?.Picture = what;
        Object.GetBelow<WordsView>()?.text = much;
    }

    /// <summary>So far below the middle of a ring, as a part of its width, its price lies, or so far beside its rim if the boss stands there; of what is larger it lies so far from the hero's middle: below him, or where it is calm somewhere, on his other side.</summary>
    const float low = .62f, off = .7f;
    static readonly Vector2 middle = new(0, .8f), beside = new(1.7f, 1.9f);

    /// <summary>Only what will find him first has one.</summary>
    void ShowPrice()
    {
        if (cost == null) return;
        var toll = Shown.Find(static mark => !mark.IsGoal && !mark.IsTurning && !mark.Spares && BossTrick.IsIn(mark)) == this ? by?.Unit.Get<BossTrick>()?.Toll ?? "" : "";
        cost.SetActive(toll != "");
        if (toll == "") return;
        price!.text = toll;
        cost.Position = Far < large ? BesideBoss(Place - new Vector2(0, low * Radius)) : BossTrick.HeroPlace + middle + beside * (Safe > 0 ? (BossTrick.HeroPlace - Place).Direction() : -Vector2.UnitY);
    }

    /// <summary>From his feet up to his hat, and with what he holds.</summary>
    static readonly Rect figure = Rect.Between(new(-2, -.5f), new(2, 3));

    /// <summary>His face is seen, and so is the way out.</summary>
    Vector2 BesideBoss(Vector2 price)
    {
        if (by == null || !figure.Contains(price - by.UnitTransform.Position)) return price;
        return Place + new Vector2(MathF.CopySign(Radius + off, Place.X - (Exit ?? by.UnitTransform.Position).X), 0);
    }
}
