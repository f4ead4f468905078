namespace Lanternhold;

/// <summary>Draws all who are on the farm: whoever is nearer stands before the others, and who is carried before all.</summary>
public sealed class PetCrowd : Element
{
    static readonly Tint dim = Tint.Parse("#8A80B0");

    readonly List<(FarmFigure Figure, bool IsDim)> order = [];

    public IReadOnlyList<PetInFarm> Pets { get; set; } = [];

    /// <summary>Only those on the stands matter now.</summary>
    public bool IsFocused { get; set; }

    protected override void Draw(Brush brush, Vector2 size)
    {
        order.Clear();
        foreach (var pet in Pets)
        {
            var isDim = IsFocused && pet.currentSlot == null && !pet.IsDragging;
            order.Add((pet.Body, isDim));
            if (pet.Friend != null) order.Add((pet.Friend, isDim));
        }
        order.Sort(static (one, other) => Nearness(one.Figure).CompareTo(Nearness(other.Figure)));
        foreach (var (figure, isDim) in order) figure.Draw(brush, isDim ? dim : Tint.White);
    }

    static float Nearness(FarmFigure figure) => figure.At.Y + (figure.Height > 0 ? 10000 : 0);
}
