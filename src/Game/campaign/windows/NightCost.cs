namespace Lanternhold;

/// <summary>
/// What the last night has cost, as a bar: what is left of the keep's light, who has taken the rest, each with his face, and where the stars are.
/// One sees it as soon as some of the light is gone, and as soon as a house has fallen, which one sees beside who did it.
/// </summary>
public sealed class NightCost : Group
{
    [Field] public bool houses;

    [Field(Required = true)] public CostBar bar = null!;
    [Field(Required = true)] public Image sign = null!;
    [Field(Required = true)] public Text rest = null!;

    /// <summary>Of guests, road by road; of a boss, and his twin; and of the hero, who got up by it.</summary>
    static readonly string[] guests = ["main=teal", "main=blue", "main=green", "main=brown"], bosses = ["main=red", "main=purple"];
    const string hero = "main=grey";

    /// <summary>Less than a hundredth is no difference.</summary>
    const float crumb = .1f;

    public override void OnCreate()
    {
        base.OnCreate();
        if (houses) ShowTown(); else ShowLight();
    }

    void ShowLight()
    {
        List<Cost> costs = [];
        var (left, gone, road, boss) = (100, 0f, 0, 0);
        foreach (var part in BattleManager.mainBuilding == null ? [] : LastNight.Bill.Parts)
        {
            gone += part.Light;
            // together they are what is missing, whatever was rounded
            var until = Math.Max(KeepLight.Percent, (int)MathF.Floor(100 * (1 - gone) + crumb));
            if (until == left) continue;
            var (rig, tones) = part.Face == 0 ? (ItemService.GetHero(), hero) : (Face(part.Face), U.IsBoss(part.Face) ? bosses[boss++ % bosses.Length] : guests[road++ % guests.Length]);
            costs.Add(new(rig, tones, left / 100f, Lost: U.FormatPercent((left - until) / 100.0)));
            left = until;
        }
        // and how much would have been enough for one more star
        var missed = VictoryStars.AreAtStake && left > 0 && Enumerable.Range(2, 2).Select(static star => 100 * VictoryStars.WantedLight(star)).FirstOrDefault(wants => left < wants) is > 0 and var wanted ? $"{left}/{U.FormatPercent(Math.Ceiling(wanted) / 100)}" : null;
        Show(costs, left / 100f, missed ?? (left > 0 ? U.FormatPercent(left / 100.0) : ""));
    }

    void ShowTown()
    {
        List<Cost> costs = [];
        var (all, left) = (VictoryStars.TownNow.All, VictoryStars.TownNow.All);
        foreach (var ruins in VictoryStars.Town.Where(static house => house.buildingData.isDie).GroupBy(LastNight.FelledBy))
        {
            var most = ruins.MaxBy(static house => house.Level)!;
            costs.Add(new(ruins.Key == 0 ? "" : Face(ruins.Key), guests[costs.Count % guests.Length], (float)left / all, $"{BuildingService.GetIconBuildingPath()}{most.UnitId}_{most.Level - 1}"));
            left -= ruins.Count();
        }
        Show(costs, (float)left / Math.Max(1, all), $"{left}/{all}");
    }

    static string Face(int enemy) => $"unit-{enemy}";

    public void Show(List<Cost> costs, float left, string words)
    {
        Object.SetActive(costs.Count > 0);
        (sign.picture, rest.text, bar.costs, bar.left, bar.houses) = (houses ? "home" : "lamp", words, costs, left, houses);
    }
}

/// <param name="From">So much there was before, of one.</param>
/// <param name="Felled">The best house that he has torn down.</param>
/// <param name="Lost">How much he has taken, as it is read beside him.</param>
public sealed record Cost(string Rig, string Colours, float From, string Felled = "", string Lost = "");

/// <summary>What is left is golden; each star lies where that would no longer be enough for it, and each face below what he has taken.</summary>
public sealed class CostBar : Element
{
    /// <summary>How high the bar is, a star on it, and a face below; and less is no difference.</summary>
    const float high = 42, star = 54, face = 70, house = 46, crumb = .001f;

    /// <summary>Of the number beside a face.</summary>
    const float number = 76;
    readonly List<Lettering> numbers = [];

    public List<Cost> costs = [];
    public float left;
    public bool houses;

    protected override void Draw(Brush brush, Vector2 size)
    {
        const float slice = high / 36;
        brush.Stretch(Pictures.Get("bar"), new(0, 0, size.X, high), Tint.White, slice);
        foreach (var part in costs) Fill(part.From, part.Colours);
        if (left > 0) Fill(left, "main=gold");
        while (numbers.Count < costs.Count) numbers.Add(new());
        var room = face + (costs.Exists(static cost => cost.Lost != "") ? number : 0);
        var at = size.X + room / 2;
        for (var i = 0; i < costs.Count; i++)
        {
            // as near to the middle of his part as the others leave room
            var middle = size.X * (costs[i].From + (i + 1 < costs.Count ? costs[i + 1].From : left)) / 2;
            at = Math.Max((costs.Count - i - .5f) * room, Math.Min(middle, at - room));
            if (costs[i].Rig != "") brush.Fit(Portrait.Of(costs[i].Rig, costs[i].Colours), Rect.Around(new(at - (room - face) / 2, high + face / 2), new(face / 2)), Tint.White);
            if (costs[i].Lost != "") numbers[i].Draw(brush, costs[i].Lost, TextStyle.Get("heading"), new(at + room / 2 - number, high + 12, number, face - 24), Align.Left);
            if (costs[i].Felled != "") brush.Fit(Pictures.Get(costs[i].Felled), Rect.Around(new(at - face * .7f, high + face / 2), new(house / 2)), Tint.White);
        }
        if (!VictoryStars.AreAtStake) return;
        for (var one = 2; one <= 3; one++)
        {
            var wants = houses ? VictoryStars.Wanted(one) : VictoryStars.WantedLight(one);
            brush.Fit(Pictures.Get("star", left >= wants - crumb ? "" : "trim=grey"), Rect.Around(new(size.X * wants, high / 2), new(star / 2)), Tint.White);
        }

        // the rounded ends need their room
        void Fill(float until, string tones) => brush.Stretch(Pictures.Get("bar-fill", tones), new(0, 0, Math.Max(size.X * until, 40 * slice), high), Tint.White, slice);
    }
}
