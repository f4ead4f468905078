namespace Lanternhold;

/// <summary>
/// After the last night of a battle: that nobody got past the soldiers whom the player had posted, or how many did if they have cost a star, and which two of his other choices have counted most, the card of that night among them,
/// or what he would have found if he had solved the riddles of its boss.
/// </summary>
public sealed class BestChoices : Column
{
    const int most = 2;

    /// <summary>What gives way to it.</summary>
    [Field(Required = true)] public Element instead = null!;

    public override void OnCreate()
    {
        base.OnCreate();
        var choices = Scenes.Find<GoodChoice>();
        var answers = Riddles.TellRest().Select(static one => new Deed($"{BuildingService.GetIconBuildingPath()}{one.Building.UnitId}_0", Texts.Get("building", $"building_name_{one.Building.UnitId}"), 0, Did: one.Riddle, IsAnswer: true));
        // the card always has its line
        List<Deed> best = [.. answers.Take(choices?.Card == null ? most : most - 1)];
        best.AddRange(choices?.Best(most - best.Count) ?? []);
        var guarded = Scenes.Find<RoadGuard>()?.Tolls.FindAll(static road => road.Stopped > 0) ?? [];
        if (guarded.Find(static road => VictoryStars.HasCost(road.Light)) is { } dear) best.Insert(0, Tell(dear, Texts.Get("common", "best_stopped", dear.Stopped, dear.All, U.FormatPercent(MathF.Round(dear.Light, 2)))));
        else if (guarded.FindAll(static road => road.Past == 0).MaxBy(static road => road.Stopped) is { } safe) best.Insert(0, Tell(safe, Texts.Get("common", "best_closed")));
        this.Fill<BestChoice, Deed>("Prefabs/best_choice", best, static (view, deed) => view.SetData(deed));
        Object.SetActive(best.Count > 0);
        if (best.Count > 0) instead.Object.SetActive(false);

        static Deed Tell(RoadToll road, string words) => new($"Graphics/IconEnemy/unit_{road.Guest}", char.ToUpper(road.From[0]) + road.From[1..], 0, Did: words);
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
        lamp.picture = deed.IsAnswer ? "question" : "lamp";
        lamp.Object.SetActive(deed.HasHelped || deed.IsAnswer);
    }
}
