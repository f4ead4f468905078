namespace Lanternhold;

// Two places that pay in two kinds: from one light flies home that would be gone for good, and the other costs the boss something. So the better one depends on how bright the keep still is.
public abstract partial class BossTrick
{
    /// <summary>So much of the keep's light such a place brings home.</summary>
    const float fetches = .05f;

    /// <summary>So much is gone for good: where less is, light is no choice, and not offered.</summary>
    protected static bool IsLightWanted => WeakSide.Gone() >= fetches;

    /// <summary>What is read where it can be fetched.</summary>
    protected static string LightWorth => $"+{U.FormatPercent(fetches)}";

    /// <summary>One sees there that it pays in light.</summary>
    protected static void PayLight(BossMark? place)
    {
        if (place == null) return;
        place.Object.GetBelow<PictureView>()?.Picture = Pictures.Get("lamp");
        place.Object.GetBelow<WordsView>()?.text = LightWorth;
    }

    /// <summary>He has chosen it: it flies home from the boss.</summary>
    protected void FetchLight()
    {
        EventGamePlayManager.Emit(EventName.GamePlay.LightFetched, fetches);
        BringHome(fetches);
    }
}
