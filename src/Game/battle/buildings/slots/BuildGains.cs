namespace Lanternhold;

/// <summary>The name of a building, and what its next level brings: a picture and a number each. Seen while the hero stands at its build slot.</summary>
public sealed class BuildGains : Component
{
    /// <summary>A picture with the room to its number, the room between two gains and at the panel's edges, and its least width.</summary>
    const float picture = .48f, gap = .28f, edge = .3f, least = 3.8f;

    /// <summary>What stays free between it and the edge of the window.</summary>
    const float margin = .1f;

    [Field(Required = true)] public PictureView panel = null!;
    [Field(Required = true)] public WordsView title = null!;
    [Field(Required = true)] public List<PictureView> pictures = [];
    [Field(Required = true)] public List<WordsView> numbers = [];

    public void Show(BuildingDataContainer building)
    {
        title.text = Texts.Get("building", $"building_name_{building.UnitId}");
        var gains = BuildingGain.Of(building);
        var count = Math.Min(gains.Count, numbers.Count);
        var whole = -gap;
        for (var i = 0; i < numbers.Count; i++)
        {
            numbers[i].Object.SetActive(i < count);
            if (i >= count) continue;
            (pictures[i].picture, numbers[i].text) = (gains[i].Picture, gains[i].Text);
            whole += picture + Width(numbers[i]) + gap;
        }
        var left = -whole / 2;
        for (var i = 0; i < count; i++)
        {
            var half = Width(numbers[i]) / 2;
            numbers[i].Object.LocalPosition.X = left + picture + half;
            pictures[i].Object.LocalPosition.X = -half - picture / 2;
            left += picture + 2 * half + gap;
        }
        panel.size.X = Math.Max(least, Math.Max(whole, Width(title)) + 2 * edge) / panel.Object.LocalScale.X;
        Object.SetActive(true);
        StayInside();
    }

    /// <summary>Over the price it lies so much higher.</summary>
    const float over = 2.55f;

    bool isOver;

    public override void OnLateFrame()
    {
        StayInside();
        LeaveRider();
    }

    /// <summary>Whoever stands below the price would be hidden: then it lies above that.</summary>
    void LeaveRider()
    {
        if (BattleManager.mainHero is not { } hero) return;
        var (half, below) = (panel.size * panel.Object.Scale / 2, panel.Object.Position - new Vector2(0, isOver ? over : 0));
        var hides = Rect.Between(below - half, below + half).Overlaps(SignAside.RiderAt(hero.UnitTransform.Position));
        if (hides == isOver) return;
        isOver = hides;
        Object.LocalPosition.Y += hides ? over : -over;
    }

    /// <summary>In pixels of the window; nothing while it is not seen.</summary>
    public Rect OnWindow => Object.ActiveInHierarchy ? Camera.ToWindow(panel.Object.Position, panel.size * panel.Object.Scale / 2) : default;

    /// <summary>At the edge of the window it moves aside, so that it can be read whole.</summary>
    void StayInside()
    {
        var half = panel.size.X * panel.Object.Scale.X / 2 + margin;
        var middle = Object.Parent!.Position.X;
        if (half < Camera.Half.X) Object.LocalPosition.X = (Math.Clamp(middle, Camera.Min.X + half, Camera.Max.X - half) - middle) / Object.Parent.Scale.X;
    }

    static float Width(WordsView words) => Fonts.Measure(words.font, words.size, words.text);

    public void Hide() => Object.SetActive(false);
}
