namespace Lanternhold;

/// <summary>
/// The one thing at home that helps most in the next battle: what it is, what it brings, and a press that does it.
/// It stays until that is done, or until the player comes from elsewhere. Then the next one comes, until there is none; above them stands how many there are.
/// The template is "Prefabs/next_step".
/// </summary>
public sealed class NextStep : Group
{
    /// <summary>Seconds for which a tick is seen: after the last one longer, since whoever presses on would send the hero away.</summary>
    const float seen = .8f, last = 1.8f, going = .3f;

    /// <summary>Between two battles. Who wants more finds it in the shop.</summary>
    const int most = 2;

    /// <summary>Nobody sees it any more, but it still holds the mark of the keys.</summary>
    const float gone = .01f;

    /// <summary>How quickly it comes, and goes: a hand on its way to it still gets there.</summary>
    const float hurry = 5, leaves = 2.5f;

    /// <summary>Seconds before it first comes: who has something to say at home has begun by then.</summary>
    const float quiet = 1;

    [Field(Required = true)] public StrongerRow row = null!;
    [Field(Required = true)] public Element title = null!;
    [Field(Required = true)] public Text count = null!;

    Floating place = null!;
    QuickHelp? help;
    bool isTaken, hasPaid;

    /// <summary>What he has had since he came home, by its name.</summary>
    readonly List<string> taken = [];
    float there = -quiet * hurry;

    public override void OnCreate()
    {
        base.OnCreate();
        (row.go.Clicked, row.go.GivesAtOnce) = (Take, true);
        place = new(this, Floats.Offer) { Scale = Object.LocalScale.X };
        new Listeners
        {
            { EventName.Feature.UnlockFeature, Look }, { EventName.Ui.PopModalHomeCheck, LookAnew }, { EventName.Ui.CheckHomeNoti, Look }, { EventName.Resources.UpdateResource, Look },
        }.Begin(EventManager, WhileAlive);
        Look();
    }

    /// <summary>One thing at a time: it waits until all is said, unless keys are there already, and while somebody rides.</summary>
    public override void OnLateFrame()
    {
        if (UILoader.TopModal != null) return;
        Object.LocalPosition = default;
        place.Lay(OnWindow.Centre / Screen.Scale);
        if (isTaken) return;
        var comes = (there > 0 || Ui.TakesInput && !UILoader.IsInTransition) && (Ui.Marked == row.go || !Places.Has(Floats.Speech)) && !StepsAside.IsWanted;
        there = Math.Clamp(there + Time.UnscaledDelta * (comes ? hurry : -leaves), Math.Min(there, 0), 1);
        // what lies behind it was pressed while it was not there
        interactable = comes ? there == 1 && place.Seen == 1 : interactable && there > 0;
        opacity = Math.Max(there, 0) * place.Seen;
    }

    /// <summary>What he has not been told of yet has a notice first. Where all was free so far, the last one puts his money to use; and each thing is paid for once before one is so again.</summary>
    List<QuickHelp> Next => taken.Count == most ? [] :
    [
        .. Features.GetHelps(static feature => feature.IsMet).OrderByDescending(help => taken.Count == most - 1 && !hasPaid && !help.IsFree)
            .ThenBy(help => !help.IsFree && taken.Contains(help.Name)).ThenByDescending(static help => help.WorthItsPrice),
    ];

    /// <summary>So many can be had one after the other: all that is free, and of each other thing as much as the purse pays.</summary>
    static int Count(List<QuickHelp> helps)
    {
        var (count, paid) = (0, new Dictionary<int, float>());
        foreach (var help in helps)
        {
            if (help.Price is not { number: > 0 } price) { count++; continue; }
            var times = (int)((MoneyService.GetMoney((MoneyType)price.id).number - paid.GetValueOrDefault(price.id)) / price.number);
            paid[price.id] = paid.GetValueOrDefault(price.id) + times * price.number;
            count += times;
        }
        return count;
    }

    /// <summary>What is offered, for as long as it can be had.</summary>
    QuickHelp? Stays(List<QuickHelp> next) => help is { } shown && next.Find(one => one.Of == shown.Of) is { } same && (shown.Price is not { } price || MoneyService.IsEnoughMoney(price)) ? same.Name == shown.Name ? same : shown : null;

    void LookAnew()
    {
        if (!isTaken) help = null;
        Look();
    }

    void Look()
    {
        if (isTaken) return;
        var next = Next;
        help = Stays(next) ?? next.FirstOrDefault();
        Object.SetActive(help != null);
        if (help == null) return;
        if (there > 0 && row.name.text != help.Name) row.go.Rest();
        var all = Math.Min(most, taken.Count + Count(next));
        count.text = all > 1 ? Texts.Get("common", "exp_progress", taken.Count + 1, all) : "";
        // the one before was taken
        row.go.interactable = true;
        row.done.Object.SetActive(false);
        row.SetData(help);
    }

    void Take()
    {
        if (isTaken || help == null) return;
        isTaken = true;
        taken.Add(help.Name);
        hasPaid |= !help.IsFree;
        help.Take();
        row.Done();
        // below the tick it keeps the mark of the keys: a second press starts no battle
        row.go.Object.SetActive(true);
        (row.go.interactable, row.go.text, row.go.price) = (false, "", "");
        this.FadeTo(gone, going).On(Clock.Unscaled).After(Next.Count == 0 ? last : seen).Then(() =>
        {
            (isTaken, opacity) = (false, 1);
            LookAnew();
            // whoever still presses meant the one before
            row.go.Rest();
        });
    }
}
