namespace Lanternhold;

/// <summary>After the last night of a battle: which two of the player's own choices have counted most.</summary>
public sealed class BestChoices : Column
{
    const int most = 2;

    /// <summary>What gives way to it.</summary>
    [Field(Required = true)] public Element instead = null!;

    public override void OnCreate()
    {
        base.OnCreate();
        List<Deed> best = [.. Scenes.Find<GoodChoice>()?.Best(most) ?? []];
        this.Fill<BestChoice, Deed>("Prefabs/best_choice", best, static (view, deed) => view.SetData(deed));
        Object.SetActive(best.Count > 0);
        if (best.Count > 0) instead.Object.SetActive(false);
    }
}

/// <summary>One of them. The template is "Prefabs/best_choice".</summary>
public sealed class BestChoice : Group
{
    [Field(Required = true)] public Image icon = null!, lamp = null!;
    [Field(Required = true)] public Text words = null!;

    public void SetData(Deed deed)
    {
        (icon.picture, words.text) = (deed.Picture, $"{deed.Name}: {deed.Words}");
        lamp.Object.SetActive(deed.HasHelped);
    }
}
