namespace Lanternhold;

/// <summary>
/// What a purchase is worth is read after it, and not before: a number that counts to what it has become, and a sign over what was built. Before that one only sees which bar it would help.
/// So a morning is judged, and the next one better. Whatever costs nothing, such as posting soldiers, is seen at once.
/// </summary>
public sealed class PaidOff
{
    /// <summary>Seconds for which it counts, and for which a change is that of the last purchase.</summary>
    const float counts = .7f, fresh = .8f;

    float from, to;
    double since = double.MinValue;

    public float Now => IsCounting ? from + (to - from) * Ease.OutQuad.At((float)((Time.UnscaledNow - since) / counts)) : to;
    public bool IsCounting => Time.UnscaledNow < since + counts;

    public void Set(float next)
    {
        if (next == to) return;
        (from, to, since) = (Now, next, Bought == null ? double.MinValue : Time.UnscaledNow);
    }

    /// <summary>What has just been built.</summary>
    public static BuildingDataContainer? Bought => Time.UnscaledNow < BuildingPresses.BuiltAt + fresh ? BuildingPresses.Built : null;

    /// <summary>Over that: of several things one lies beside the other.</summary>
    public static void Show(string picture, string many) => Show("GamePlay/Misc/paid_off", picture, many);

    /// <summary>What it has cost besides its silver, and because of which card.</summary>
    public static void ShowLoss(string picture, string many, string card) => Show("GamePlay/Misc/paid_more", picture, many, card);

    static void Show(string sign, string picture, string many, string card = "")
    {
        if (Bought is not { } building) return;
        if (BuildingPresses.BuiltAt != told) (told, signs) = (BuildingPresses.BuiltAt, 0);
        PoolService.Spawn<FavorSign>(sign, building.UnitTransform.Position + new Vector2(signs++ * apart, 0))?.Show(picture, many, card);
        SoundManager.PlaySoundGamePlay("building_repaired");
    }
    static double told = double.MinValue;
    static int signs;
    const float apart = 2.6f;

    /// <summary>Over a bar that would be helped by what he looks at: green it shines from end to end, however much that is; red where it would cost something.</summary>
    public static void Shimmer(Brush brush, Rect bar, bool isHurt = false)
    {
        var wave = .5f + .5f * MathF.Sin((float)Time.UnscaledNow * quick);
        brush.Stretch(Pictures.Get("bar-fill", isHurt ? "main=red" : "main=green"), bar, (isHurt ? Tint.White : RoadForecast.Saved).Fade(pale + (bright - pale) * wave), bar.Height / 36);
    }
    const float quick = 6, pale = .15f, bright = .85f;
}
