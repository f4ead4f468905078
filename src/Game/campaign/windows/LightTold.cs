namespace Lanternhold;

/// <summary>After a battle: what was left of the keep's light in its last night, who has taken the rest, each with his face, and where the stars are. There is nothing to see where all of it was left.</summary>
public sealed class LightTold : Column
{
    [Field(Required = true)] public LightBar bar = null!;
    [Field(Required = true)] public Text rest = null!;
    [Field(Required = true)] public Row takers = null!;

    /// <summary>Of the roads, of a boss before his last act and in it, and of the hero.</summary>
    static readonly string[] roads = ["main=teal", "main=blue", "main=green", "main=brown"];
    const string tricks = "main=red", lastAct = "main=purple", hero = "main=grey";

    public override void OnCreate()
    {
        base.OnCreate();
        List<LightTaken> taken = [];
        var (left, gone, road) = (100, 0f, 0);
        foreach (var part in LastNight.Bill.Parts)
        {
            gone += part.Light;
            // together they are what is missing, whatever was rounded
            var until = Math.Max(KeepLight.Percent, (int)MathF.Round(100 * (1 - gone)));
            if (until == left) continue;
            taken.Add(new(part.Face, part.Face == 0 ? hero : part.IsLast ? lastAct : U.IsBoss(part.Face) ? tricks : roads[road++ % roads.Length], left, until));
            left = until;
        }
        Object.SetActive(taken.Count > 0);
        (bar.taken, rest.text) = (taken, left > 0 ? U.FormatPercent(left / 100.0) : "");
        // each below his part of the bar
        takers.Fill<LightTakenView, LightTaken>("Prefabs/light_taken", [.. Enumerable.Reverse(taken)], static (view, one) => view.Show(one));
    }
}

/// <param name="Face">0 for the hero, who got up by it.</param>
/// <param name="From">So many hundredths there were before, and so many after it.</param>
public sealed record LightTaken(int Face, string Colours, int From, int Until);

public sealed class LightTakenView : Group
{
    [Field(Required = true)] public Portrait face = null!;
    [Field(Required = true)] public Text words = null!;

    public void Show(LightTaken one) =>
        (face.rig, face.colours, words.text) = (one.Face == 0 ? ItemService.GetHero() : $"unit-{one.Face}", one.Colours, $"−{U.FormatPercent((one.From - one.Until) / 100.0)}");
}

/// <summary>What is left is golden; each star lies where the light would no longer be enough for it.</summary>
public sealed class LightBar : Element
{
    /// <summary>How much larger than the bar a star is.</summary>
    const float large = 1.25f;

    public List<LightTaken> taken = [];
    readonly int held = VictoryStars.Now;

    protected override void Draw(Brush brush, Vector2 size)
    {
        var slice = size.Y / 36;
        brush.Stretch(Pictures.Get("bar"), new(0, 0, size.X, size.Y), Tint.White, slice);
        foreach (var part in taken) Fill(part.From, part.Colours);
        if (taken is [.., { Until: > 0 and var left }]) Fill(left, "main=gold");
        if (!VictoryStars.AreAtStake) return;
        for (var star = 2; star <= 3; star++)
            brush.Fit(Pictures.Get("star", star <= held ? "" : "trim=grey"), Rect.Around(new(size.X * VictoryStars.Wanted(star), size.Y / 2), new(size.Y * large / 2)), Tint.White);

        // the rounded ends need their room
        void Fill(int until, string tones) => brush.Stretch(Pictures.Get("bar-fill", tones), new(0, 0, Math.Max(size.X * until / 100, 40 * slice), size.Y), Tint.White, slice);
    }
}
