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

    public void Show(BuildSlot slot)
    {
        var building = (this.slot = slot).data!;
        title.text = Texts.Get("building", $"building_name_{building.UnitId}");
        var gains = BuildingGain.Of(building);
        var count = Math.Min(gains.Count, numbers.Count);
        var whole = -gap;
        for (var i = 0; i < numbers.Count; i++)
        {
            numbers[i].Object.SetActive(i < count);
            if (i >= count) continue;
            (pictures[i].picture, numbers[i].text, numbers[i].tint) = (gains[i].Picture, gains[i].Text, gains[i].Amount < 0 ? BuildingGain.Loss : Tint.White);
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
        aside = default;
        FindRoom();
        Lay();
    }

    /// <summary>Half of the player's rider and of a house on a plot of size 1, whose feet are below their middle, and the room to a price beside it.</summary>
    static readonly Vector2 rider = new(.5f, .95f), walls = new(.65f, .85f), price = new(1.05f, .5f);

    /// <summary>So many halves of his face whoever looks out there takes beside the price.</summary>
    const float face = 2.4f;

    /// <summary>The room to its price above it, how much higher it lies above the house, and seconds from one look for room to the next.</summary>
    const float air = .06f, overHouse = 3.5f, look = .15f;

    /// <summary>How much higher it lies above the price.</summary>
    float OverPrice => 2 * (slot.price.Half.Y + Half.Y + air);

    /// <summary>Its height when it lies below the price.</summary>
    float Place => slot.price.Area.Min.Y - air - Half.Y - panel.Object.LocalPosition.Y - Object.Parent!.Position.Y;

    readonly List<Rect> taken = [];
    Vector2 aside;
    double next;
    BuildSlot slot = null!;

    public override void OnLateFrame()
    {
        if (Time.UnscaledNow >= next) FindRoom();
        Lay();
    }

    /// <summary>It lies below its price, or where else it hides the least: no other price, no face, no lantern, no rider, no control and no list of guests lies on it, and it does not lie on the house that it is about. It stays there as long as it can.</summary>
    void FindRoom()
    {
        next = Time.UnscaledNow + look;
        taken.Clear();
        foreach (var sign in PressedThings.Signs)
        {
            taken.Add(sign.price.OnWindow);
            taken.Add(sign.guest.OnWindow);
        }
        if (BattleManager.mainBuilding is { } keep) taken.Add(Camera.ToWindow(keep.UnitTransform.Position + BuildingCastleView.Lantern.Middle, BuildingCastleView.Lantern.Half));
        var half = walls * (slot.data!.Unit.Object.Get<BuildingBaseUnitView>()?.levelView.size ?? 1);
        taken.Add(Camera.ToWindow(slot.data.UnitTransform.Position + new Vector2(0, half.Y), half));
        if (BattleManager.mainHero is { } hero) taken.Add(Camera.ToWindow(hero.UnitTransform.Position + new Vector2(0, rider.Y), rider));
        foreach (var part in Places.Fixed.Concat(Places.Of(Floats.Forecast))) taken.Add(Rect.Between(part.Min * Screen.Scale, part.Max * Screen.Scale));
        half = Half;
        var beside = new Vector2(half.X + price.X, half.Y + price.Y);
        // and a little lower, where no list of guests lies
        var besideFace = new Vector2(beside.X + face * slot.guest.Cheek, half.Y);
        var least = Hidden(aside);
        if (least == 0) return;
        foreach (var way in (ReadOnlySpan<Vector2>)[default, new(0, OverPrice), beside, beside with { X = -beside.X }, besideFace, besideFace with { X = -besideFace.X }, new(0, overHouse), new(beside.X, OverPrice), new(-beside.X, OverPrice)])
            if (Hidden(way) is var hidden && hidden < least) (aside, least) = (way, hidden);

        float Hidden(Vector2 way)
        {
            var area = Camera.ToWindow(new(MiddleAt(way.X), panel.Object.Position.Y - Object.LocalPosition.Y + Place + way.Y), half);
            var seen = area.Cut(Camera.Window);
            var sum = area.Width * area.Height - seen.Width * seen.Height;
            foreach (var part in taken) if (part.Cut(area) is var cut) sum += cut.Width * cut.Height;
            return sum < 1 ? 0 : sum;
        }
    }

    /// <summary>Half of its panel, in world units.</summary>
    public Vector2 Half => panel.size * panel.Object.Scale / 2;

    /// <summary>In pixels of the window; nothing while it is not seen.</summary>
    public Rect OnWindow => Object.ActiveInHierarchy ? Camera.ToWindow(panel.Object.Position, Half) : default;

    void Lay() => Object.LocalPosition = new((MiddleAt(aside.X) - Object.Parent!.Position.X) / Object.Parent.Scale.X, Place + aside.Y);

    /// <summary>At the edge of the window it moves aside, so that it can be read whole.</summary>
    float MiddleAt(float aside)
    {
        var (half, middle) = (Half.X + margin, Object.Parent!.Position.X + aside);
        return half < Camera.Half.X ? Math.Clamp(middle, Camera.Min.X + half, Camera.Max.X - half) : middle;
    }

    static float Width(WordsView words) => Fonts.Measure(words.font, words.size, words.text);

    public void Hide() => Object.SetActive(false);
}
