namespace Lanternhold;

/// <summary>
/// What the stars hang on, in the last night with a boss: a bar for the keep's light and one for the houses, and on both of them each star where either would no longer be enough for it.
/// What flickers there goes in a usual night to those whom nobody stops, and a star that would go with it is half lit: golden what can be won back from the boss, who gets it from them. Green flickers what the building at which the player looks would save, or else soldiers who stand nowhere.
/// By night one sees it go, and the star tremble that hangs on the next house.
/// </summary>
public sealed class StarForecast : Element
{
    /// <summary>How high a bar and a star are, as parts of it all; where the first star lies, which wants nothing.</summary>
    const float bar = .46f, star = .62f, first = .07f;

    [Field(Required = true)] public Text lightCost = null!, townCost = null!;

    /// <summary>Read by day: all of that is lost before the boss comes. Or what that would become with what he looks at, or if all soldiers were posted: so the promise of a price stays until they are.</summary>
    [Field(Required = true)] public Text means = null!;

    /// <summary>Of both: what is sure to be left, what would be with the building at which he looks, and what could be.</summary>
    (float Sure, float Next, float Best) keep = (1, 1, 1), houses = (1, 1, 1);

    /// <summary>When either has become better, how large its number is then, and for how long it is green.</summary>
    double lightSaved = double.MinValue, townSaved = double.MinValue;
    const float swells = 1.6f, glad = 1.5f;

    /// <summary>Less is no difference.</summary>
    const float crumb = .001f;

    /// <param name="now">As things are.</param>
    /// <param name="seen">As they would be with what he looks at.</param>
    public void Show(RoadForecast now, RoadForecast? seen)
    {
        var (next, best) = (seen ?? now, seen ?? RoadForecast.AllSent);
        means.Object.SetActive(true);
        var all = Math.Max(1, VictoryStars.TownNow.All);
        var had = (keep: keep.Sure, houses: houses.Sure);
        (keep, houses) = (Of(static forecast => forecast.Gone), Of(forecast => (float)forecast.Houses / all));
        // what was bought has saved that
        if (keep.Sure > had.keep + crumb) Cheer(lightCost, out lightSaved);
        if (houses.Sure > had.houses + crumb) Cheer(townCost, out townSaved);
        Write(lightCost, now.LightCost, Time.UnscaledNow < lightSaved + glad);
        Write(townCost, now.HousesCost, Time.UnscaledNow < townSaved + glad);
        string[] changes = [.. new (string Was, string Then)[] { (now.LightCost, best.LightCost), (now.HousesCost, best.HousesCost) }.Where(static cost => cost.Was != cost.Then).Select(static cost => $"{cost.Was} → {cost.Then}")];
        Write(means, changes.Length > 0 ? string.Join("   ", changes) : Texts.Get("battle", "before_boss"), best.Light < now.Light || best.Houses < now.Houses);

        (float, float, float) Of(Func<RoadForecast, float> lost) => (1 - lost(now), 1 - lost(next), 1 - lost(best));

        static void Write(Text text, string cost, bool isLess) => (text.text, text.colour) = (cost == RoadForecast.nothing ? "" : cost, isLess ? RoadForecast.Saved : Tint.White);

        static void Cheer(Text text, out double since)
        {
            since = Time.UnscaledNow;
            text.Object.Swell(swells, glad);
        }
    }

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
        // what nights before have cost comes back
        var (glow, town) = BattleManager.IsNight ? (KeepLight.Left, VictoryStars.StandingPart) : (1, 1);
        Bar(0, glow, keep, BattleManager.IsNight ? glow + WeakSide.Stolen() : keep.Next + LightBill.Promised() + LightBill.Handed * (1 - keep.Next - LightBill.Promised()));
        Bar(size.Y - high, town, houses, 0);
        var (left, sure, reach) = (Math.Min(glow, town), Math.Min(keep.Next, houses.Next), BattleManager.IsNight ? VictoryStars.InReach : 3);
        var onHouse = BattleManager.IsNight && VictoryStars.HangOnHouse ? reach : 0;
        for (var one = 1; one <= 3; one++)
        {
            var wants = VictoryStars.Wanted(one) - crumb;
            var at = Rect.Around(new(size.X * Math.Max(first, wants), size.Y / 2), new(size.Y * star / 2 * (one == onHouse ? StarsOnBar.Trembling : 1)));
            StarsOnBar.Draw(brush, at, left >= wants && sure >= wants, one <= reach);
        }

        void Bar(float top, float now, (float Sure, float Next, float Best) part, float reach)
        {
            var slice = high / 36;
            brush.Stretch(Pictures.Get("bar"), new(0, top, size.X, high), Tint.White, slice);
            if (reach > now) Fill(Math.Min(1, reach), "main=gold", flicker);
            Fill(now, "main=red", flicker);
            if (reach > 0 && reach < now) Fill(reach, "main=gold", flicker);
            if (part.Best > part.Sure) Fill(Math.Min(now, part.Best), "main=green", flicker);
            Fill(Math.Min(now, part.Sure), "main=green", Tint.White);

            // the rounded ends need their room
            void Fill(float to, string tones, Tint tint) => brush.Stretch(Pictures.Get("bar-fill", tones), new(0, top, Math.Max(size.X * to, 40 * slice), high), tint, slice);
        }
    }
}
