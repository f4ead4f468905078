namespace Lanternhold;

/// <summary>
/// What the last night has cost, as a bar: what is left of the keep's light, who has taken the rest, each with his face, and where the stars are.
/// Of the light one sees it as soon as some is gone, and of the houses where too few of them stand for the next star.
/// </summary>
public sealed class NightCost : Column
{
    [Field] public bool houses;

    [Field(Required = true)] public CostBar bar = null!;
    [Field(Required = true)] public Image sign = null!;
    [Field(Required = true)] public Text rest = null!;
    [Field(Required = true)] public Row takers = null!;

    /// <summary>Of guests, road by road; of a boss before his last act and in it; and of the hero, who got up by it.</summary>
    static readonly string[] guests = ["main=teal", "main=blue", "main=green", "main=brown"];
    const string tricks = "main=red", lastAct = "main=purple", hero = "main=grey";

    public override void OnCreate()
    {
        base.OnCreate();
        if (houses) ShowTown(); else ShowLight();
    }

    void ShowLight()
    {
        List<Cost> costs = [];
        var (left, gone, road) = (100, 0f, 0);
        foreach (var part in BattleManager.mainBuilding == null ? [] : LastNight.Bill.Parts)
        {
            gone += part.Light;
            // together they are what is missing, whatever was rounded
            var until = Math.Max(KeepLight.Percent, (int)MathF.Round(100 * (1 - gone)));
            if (until == left) continue;
            costs.Add(new(part.Face == 0 ? ItemService.GetHero() : Face(part.Face), part.Face == 0 ? hero : part.IsLast ? lastAct : U.IsBoss(part.Face) ? tricks : guests[road++ % guests.Length], left / 100f, $"−{U.FormatPercent((left - until) / 100.0)}"));
            left = until;
        }
        Show(costs, left / 100f, left > 0 ? U.FormatPercent(left / 100.0) : "");
    }

    void ShowTown()
    {
        List<Cost> costs = [];
        var (all, left) = (VictoryStars.TownNow.All, VictoryStars.TownNow.All);
        if (VictoryStars.LacksHouses)
            foreach (var ruins in VictoryStars.Town.Where(static house => house.buildingData.isDie).CountBy(LastNight.FelledBy))
            {
                costs.Add(new(ruins.Key == 0 ? "" : Face(ruins.Key), guests[costs.Count % guests.Length], (float)left / all, $"−{ruins.Value}"));
                left -= ruins.Value;
            }
        Show(costs, (float)left / Math.Max(1, all), $"{left}/{all}");
    }

    static string Face(int enemy) => $"unit-{enemy}";

    public void Show(List<Cost> costs, float left, string words)
    {
        Object.SetActive(costs.Count > 0);
        (sign.picture, rest.text, bar.costs, bar.left) = (houses ? "home" : "lamp", words, costs, left);
        // each below his part of the bar
        takers.Fill<NightTaker, Cost>("Prefabs/night_taker", [.. Enumerable.Reverse(costs)], static (view, one) => (view.face.rig, view.face.colours, view.words.text) = (one.Rig, one.Colours, one.Words));
    }
}

/// <param name="From">So much there was before, of one.</param>
public sealed record Cost(string Rig, string Colours, float From, string Words);

/// <summary>Who has taken some. The template is "Prefabs/night_taker".</summary>
public sealed class NightTaker : Group
{
    [Field(Required = true)] public Portrait face = null!;
    [Field(Required = true)] public Text words = null!;
}

/// <summary>What is left is golden; each star lies where that would no longer be enough for it.</summary>
public sealed class CostBar : Element
{
    /// <summary>How much larger than the bar a star is; and less is no difference.</summary>
    const float large = 1.25f, crumb = .001f;

    public List<Cost> costs = [];
    public float left;

    protected override void Draw(Brush brush, Vector2 size)
    {
        var slice = size.Y / 36;
        brush.Stretch(Pictures.Get("bar"), new(0, 0, size.X, size.Y), Tint.White, slice);
        foreach (var part in costs) Fill(part.From, part.Colours);
        if (left > 0) Fill(left, "main=gold");
        if (!VictoryStars.AreAtStake) return;
        for (var star = 2; star <= 3; star++)
        {
            var wants = VictoryStars.Wanted(star);
            brush.Fit(Pictures.Get("star", left >= wants - crumb ? "" : "trim=grey"), Rect.Around(new(size.X * wants, size.Y / 2), new(size.Y * large / 2)), Tint.White);
        }

        // the rounded ends need their room
        void Fill(float until, string tones) => brush.Stretch(Pictures.Get("bar-fill", tones), new(0, 0, Math.Max(size.X * until, 40 * slice), size.Y), Tint.White, slice);
    }
}
