namespace Lanternhold;

/// <summary>The sign of a film, where no button has it as its icon. Who has no films any more sees a gift.</summary>
public sealed class FilmSign : Image
{
    public override void OnFrame() => picture = AdsService.HasNoAds ? "gift" : "advert";
}
