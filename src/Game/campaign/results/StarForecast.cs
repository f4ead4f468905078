namespace Lanternhold;

/// <summary>
/// What the stars hang on, in the last night with a boss: a bar for the keep's light and one for the houses, and on both of them each star where either would no longer be enough for it.
/// What flickers there goes in a usual night to those whom nobody stops, and a star that would go with it is half lit: golden what can be won back from the boss, who gets it from them. Green flickers what soldiers would save who stand nowhere. A bar shines that the building would help at which the player looks; what that is worth he sees once it is bought.
/// By night one sees it go, and the star tremble that hangs on the next house.
/// </summary>
public sealed class StarForecast : Element
{
    /// <summary>How high a bar and a star are, as parts of it all; where the first star lies, which wants nothing.</summary>
    const float bar = .46f, star = .62f, first = .07f;

    [Field(Required = true)] public Text lightCost = null!, townCost = null!;

    /// <summary>Read by day: all of that is lost before the boss comes. Or what that would become if all soldiers were posted.</summary>
    [Field(Required = true)] public Text means = null!;

    /// <summary>Of both: what would go, and of all of it what could be left.</summary>
    readonly PaidOff light = new(), ruins = new();
    float bestLight = 1, bestTown = 1;
    int town = 1;

    /// <summary>What he looks at would help these.</summary>
    public bool HelpsLight { get; private set; }
    public bool HelpsTown { get; private set; }

    /// <summary>More light would go: a card keeps thieves in bed for the silver that it costs.</summary>
    public bool HurtsLight { get; private set; }

    /// <summary>At what he looked last, and which card minds its price: once that is paid nobody can ask any more.</summary>
    (BuildingDataContainer? Building, string Card) minded = (null, "");

    /// <summary>When either has become better, how large its number is then, and for how long it is green.</summary>
    double lightSaved = double.MinValue, townSaved = double.MinValue;
    const float swells = 1.6f, glad = 1.5f;

    /// <summary>Less is no difference.</summary>
    const float crumb = .001f;

    /// <param name="now">As things are.</param>
    /// <param name="seen">As they would be with what he looks at.</param>
    public void Show(RoadForecast now, RoadForecast? seen)
    {
        // before a boss who is sent is missed at home: what is better is the player's to say
        var best = seen == null && !BattleManager.IsBeforeBoss ? RoadForecast.AllSent : now;
        means.Object.SetActive(true);
        town = Math.Max(1, VictoryStars.TownNow.All);
        (HelpsLight, HurtsLight, HelpsTown) = (seen?.Gone < now.Gone - crumb, seen?.Gone > now.Gone + crumb, seen?.Houses < now.Houses);
        // what was bought has saved that
        if (now.Gone < lost.Light - crumb) Cheer(lightCost, out lightSaved, "lamp", RoadForecast.Hundredths(lost.Light) - RoadForecast.Hundredths(now.Gone), static many => U.FormatPercent(many / 100.0));
        else if (now.Gone > lost.Light + crumb && RoadForecast.Hundredths(now.Gone) - RoadForecast.Hundredths(lost.Light) is > 0 and var more) PaidOff.ShowLoss("lamp", $"−{U.FormatPercent(more / 100.0)}", PaidOff.Bought == minded.Building ? minded.Card : "");
        if (seen?.Bought is { } next) minded = (next, RoadForecast.Minds(next) ?? "");
        if (now.Houses < lost.Houses) Cheer(townCost, out townSaved, "home", lost.Houses - now.Houses, static many => $"{many}");
        lost = (now.Gone, now.Houses);
        light.Set(now.Gone);
        ruins.Set(now.Houses);
        (bestLight, bestTown) = (1 - best.Gone, 1 - (float)best.Houses / town);
        Count();
        string[] changes = [.. new (string Was, string Then)[] { (now.LightCost, best.LightCost), (now.HousesCost, best.HousesCost) }.Where(static cost => cost.Was != cost.Then).Select(static cost => $"{cost.Was} → {cost.Then}")];
        Write(means, changes.Length > 0 ? string.Join("   ", changes) : Texts.Get("battle", "before_boss"), best.Light < now.Light || best.Houses < now.Houses);

        static void Cheer(Text text, out double since, string picture, int many, Func<int, string> write)
        {
            since = Time.UnscaledNow;
            text.Object.Swell(swells, glad);
            if (many > 0) PaidOff.Show(picture, $"+{write(many)}");
        }
    }

    /// <summary>At the last look.</summary>
    (float Light, int Houses) lost;

    void Count()
    {
        Write(lightCost, RoadForecast.Cost(light.Now), HelpsLight || Time.UnscaledNow < lightSaved + glad);
        Write(townCost, RoadForecast.Cost((int)MathF.Round(ruins.Now)), HelpsTown || Time.UnscaledNow < townSaved + glad);
    }

    static void Write(Text text, string cost, bool isLess) => (text.text, text.colour) = (cost == RoadForecast.nothing ? "" : cost, isLess ? RoadForecast.Saved : Tint.White);

    public override void OnFrame() { if (!BattleManager.IsNight && (light.IsCounting || ruins.IsCounting)) Count(); }

    /// <summary>By night one reads what is left.</summary>
    public void ShowNow()
    {
        means.Object.SetActive(false);
        var (all, fallen) = VictoryStars.TownNow;
        (lightCost.text, lightCost.colour, townCost.text, townCost.colour) = (KeepLight.Rest, Tint.White, $"{all - fallen}", Tint.White);
    }

    protected override void Draw(Brush brush, Vector2 size)
    {
        var (flicker, high) = (HPBarController.Flicker, size.Y * bar);
        var (sureLight, sureTown) = (1 - light.Now, 1 - ruins.Now / town);
        // what nights before have cost comes back
        var (glow, stands) = BattleManager.IsNight ? (KeepLight.Left, VictoryStars.StandingPart) : (1, 1);
        Bar(0, glow, sureLight, bestLight, BattleManager.IsNight ? glow + WeakSide.Stolen() : sureLight + LightBill.Promised() + LightBill.Handed * (1 - sureLight - LightBill.Promised()), HelpsLight, HurtsLight);
        Bar(size.Y - high, stands, sureTown, bestTown, 0, HelpsTown, false);
        var (left, standing, reach) = (Math.Min(glow, sureLight), Math.Min(stands, sureTown), BattleManager.IsNight ? VictoryStars.InReach : 3);
        var onHouse = BattleManager.IsNight && VictoryStars.HangOnHouse ? reach : 0;
        for (var one = 1; one <= 3; one++)
        {
            var (wants, houses) = (VictoryStars.WantedLight(one) - crumb, VictoryStars.Wanted(one) - crumb);
            var at = Rect.Around(new(size.X * Math.Max(first, wants), size.Y / 2), new(size.Y * star / 2 * (one == onHouse ? StarsOnBar.Trembling : 1)));
            StarsOnBar.Draw(brush, at, left >= wants && standing >= houses, one <= reach);
        }

        void Bar(float top, float now, float sure, float best, float reach, bool isHelped, bool isHurt)
        {
            var slice = high / 36;
            brush.Stretch(Pictures.Get("bar"), new(0, top, size.X, high), Tint.White, slice);
            if (reach > now) Fill(Math.Min(1, reach), "main=gold", flicker);
            Fill(now, "main=red", flicker);
            if (reach > 0 && reach < now) Fill(reach, "main=gold", flicker);
            if (best > sure) Fill(Math.Min(now, best), "main=green", flicker);
            Fill(Math.Min(now, sure), "main=green", Tint.White);
            if ((isHelped || isHurt) && !BattleManager.IsNight) PaidOff.Shimmer(brush, new(0, top, size.X, high), isHurt);

            // the rounded ends need their room
            void Fill(float to, string tones, Tint tint) => brush.Stretch(Pictures.Get("bar-fill", tones), new(0, top, Math.Max(size.X * to, 40 * slice), high), tint, slice);
        }
    }
}
