namespace Lanternhold;

// Two places that pay in two kinds: from one light flies home that would be gone for good, and the other costs the boss something. So the better one depends on how bright the keep still is.
public abstract partial class BossTrick
{
    /// <summary>Seconds for reading what each of them pays.</summary>
    internal const float Reads = 1.5f;

    /// <summary>So long these places wait: who needs all help, and reads what to do, still comes from where he stands to the farthest.</summary>
    protected static float Chooses(params IEnumerable<BossMark?> places)
    {
        var rides = places.OfType<BossMark>().Select(static one => BossMark.Needs(one.Place, one.Radius, one.Radius)).ToArray();
        return rides.DefaultIfEmpty().Max() + (rides.Length > 0 ? finds : 0);
    }

    /// <summary>Such a part of what the keep lacks such a place brings home, so much at least and at most: who has lost more wants it more. What was read holds until the boss asks for something else.</summary>
    const float lacking = .2f, faint = .03f, bright = .08f;
    static float fetches;

    /// <summary>A keep that lacks more may miss a star by the last hundredths that can be had: they are offered, too.</summary>
    const float dim = .15f, hair = .001f;

    protected static void WeighLight()
    {
        fetches = MathF.Round(Math.Clamp(lacking * WeakSide.Lack, faint, bright), 2);
        if (WeakSide.Lack > dim && MathF.Floor(100 * (WeakSide.Gone() + hair)) / 100 is > 0 and var rest) fetches = Math.Min(fetches, rest);
    }

    /// <summary>So much is gone for good, and a star hangs on it or the keep has become dim: else light is no choice, and not offered.</summary>
    protected static bool IsLightWanted => WeakSide.Gone() + hair >= fetches && (WeakSide.Lack > dim || IsStarInReach());

    /// <summary>What is read where it can be fetched.</summary>
    protected static string LightWorth => $"+{U.FormatPercent(fetches)}";

    /// <summary>One sees there that it pays in light, and with a star that a star is to be had for it.</summary>
    protected static void PayLight(BossMark? place)
    {
        place?.Tell(Pictures.Get("lamp"), LightWorth);
        place?.IsPromised = place.PaysLight = true;
        if (IsStarInReach()) place?.then?.Picture = Pictures.Get("star");
    }

    /// <summary>The next star wants no more light than can still be had: who counts them says it.</summary>
    public static Func<bool> IsStarInReach { get; set; } = static () => false;

    /// <summary>What such a place is worth, as it is read in a question.</summary>
    protected const string hurtsHim = "damage", oneLess = "task", inBed = "in_bed";
    protected static string forLight => IsStarInReach() ? "star" : "light";
    protected string Gain(string what) => Texts.Get("battle", what == oneLess ? $"{Acts!.tally}_off" : $"gain_{what}");

    /// <summary>Which of two he wants: a question that names both, and is read each time.</summary>
    protected string Either(string one, string other, string question = "either") => Gain(one) is var first ? Texts.Get("battle", question, char.ToUpper(first[0]) + first[1..], Gain(other)) : "";
    protected void AskWhich(string one, string other, string question = "either") => AskWhich(Either(one, other, question));
    protected void AskWhich(string words) => Ask(which = words);
    string? which;

    /// <summary>For his good night he lets go of some, if the keep lacks it, and one sees so.</summary>
    /// <returns>How much: that is paid, however bright the keep is by then.</returns>
    public static float OfferThanks(BossMark? place)
    {
        WeighLight();
        if (!IsLightWanted) return 0;
        PayLight(place);
        return fetches;
    }

    public void Thank() { if (IsLightWanted) FetchLight(); }

    /// <summary>Both kinds are worth something: light, and one of his things, of those that his last act asks for.</summary>
    protected bool HasTwoKinds => IsLightWanted && Acts is { CanLose: true };

    /// <summary>Gold on which stands what it pays.</summary>
    protected const string Pays = template + "pays";

    /// <summary>One sees there that it costs him one of his things, and whose that is.</summary>
    protected void PayThing(BossMark? place)
    {
        place?.Tell(Pictures.Get(Acts!.tally), "−1");
        place?.IsPromised = true;
        place?.then?.Picture = OwnFace;
    }

    /// <summary>He has come to one of the two.</summary>
    protected void Pay(bool isLight)
    {
        if (isLight) FetchLight();
        else Acts?.Lose();
    }

    /// <summary>He has chosen it: it flies home from the boss.</summary>
    protected void FetchLight() => FetchLight(fetches);
    public void FetchLight(float light)
    {
        if (light <= 0) return;
        EventGamePlayManager.Emit(EventName.GamePlay.LightFetched, light);
        BringHome(light);
    }
}
