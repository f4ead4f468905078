namespace Lanternhold;

/// <summary>After the last night of a battle: what of the player's own has decided it, side by side.</summary>
public sealed class BestChoices : Row
{
    const int most = 3;

    /// <summary>What gives way to it.</summary>
    [Field(Required = true)] public Element instead = null!;

    public override void OnCreate()
    {
        base.OnCreate();
        List<Deed> best = [.. Scenes.Find<GoodChoice>()?.Best(most) ?? []];
        this.Fill<BestChoice, Deed>("Prefabs/best_choice", best, static (view, deed) => view.SetData(deed));
        // side by side they are read in one size
        var views = Object.GetAll<BestChoice>();
        if (views.Count > 0 && views.Min(static view => view.inBed.ShownSize) is var letters) foreach (var view in views) view.inBed.size = letters;
        Object.SetActive(best.Count > 0);
        if (best.Count > 0) instead.Object.SetActive(false);
    }
}

/// <summary>One of them. The template is "Prefabs/best_choice".</summary>
public sealed class BestChoice : Group
{
    [Field(Required = true)] public Image icon = null!, lamp = null!;
    [Field(Required = true)] public Text name = null!, inBed = null!;

    public void SetData(Deed deed)
    {
        (icon.picture, name.text, inBed.text) = (deed.Picture, deed.Name, deed.Words);
        lamp.Object.SetActive(deed.HasHelped);
    }
}
