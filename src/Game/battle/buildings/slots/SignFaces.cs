namespace Lanternhold;

/// <summary>Of all who could look out at the prices of the hold only the two are seen who count most: among many faces nobody finds the price that is meant.</summary>
static class SignFaces
{
    const int most = 2;

    /// <summary>Seconds from one look to the next.</summary>
    const float look = .25f;

    static readonly List<BuildSlot> seen = [];
    static double next;

    /// <summary>How often a sign has come or gone, or said something else.</summary>
    public static int Changes { get; private set; }

    /// <summary>What the last choice was made with: it lasts as long as that.</summary>
    static (int Changes, float Silver, float Size) known;

    static SignFaces() => Host.AtEnd(static () => { seen.Clear(); (next, known, Picture) = (0, default, default); });

    public static void Renew() => Changes++;

    /// <summary>What the day shows of the land: no face is cut by its edge.</summary>
    public static Rect Picture { get; private set; }

    /// <summary>The prices hang elsewhere, or the picture is another one.</summary>
    public static void Renew(Rect picture)
    {
        Picture = picture;
        Renew();
    }

    public static bool Has(BuildSlot sign)
    {
        var now = (Changes, EconomyInGameService.coinInGamePlay + EconomyInGameService.CoinHeld, Camera.Size);
        if (now != known && Time.UnscaledNow >= next)
        {
            known = now;
            Choose();
        }
        return seen.Contains(sign);
    }

    /// <summary>Rather a boss than others, with both kinds of buildings, and rather two guests than one twice; and of each the price that can be paid, and that takes the most from them.</summary>
    static void Choose()
    {
        next = Time.UnscaledNow + look;
        seen.Clear();
        seen.AddRange(PressedThings.Signs.Where(static sign => sign.guest.Who != 0).GroupBy(static sign => (sign.guest.Who, Dreaded.Of(sign.data!, sign.guest.Who)))
            .SelectMany(static kind => kind.OrderByDescending(static sign => (sign.Missing <= 0, Weight(sign))).Select(static (sign, place) => (Sign: sign, Place: place)))
            .OrderBy(static one => one.Place).ThenByDescending(static one => (U.IsBoss(one.Sign.guest.Who), one.Sign.Missing <= 0, Weight(one.Sign))).Take(most).Select(static one => one.Sign));
        for (var i = 0; i < seen.Count; i++) seen[i].guest.Hang(seen.Take(i).Select(static sign => sign.guest));
    }

    static float Weight(BuildSlot sign) => Dreaded.Weight(sign.data!);
}
