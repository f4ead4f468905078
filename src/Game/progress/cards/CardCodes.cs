namespace Lanternhold;

public static partial class ResourceDecodeHelper
{
    /// <summary>The hand of another player, by its places: what <see cref="CardService.GetCardEquipCode"/> writes. Cards that do not exist here are left out.</summary>
    public static Dictionary<int, CardResource> DecodeCards(string? codes)
    {
        var hand = new Dictionary<int, CardResource>();
        foreach (var code in (codes ?? "").Split(','))
            if (code.Split('-') is [var place, var id, var level, .. var stars] && Int(place, out var number) && Int(id, out var cardId) && Int(level, out var height) && CardService.GetCardInfo(cardId) != null)
                hand.TryAdd(number, Json.Mend(new CardResource { id = cardId, level = height, star = Int(stars.FirstOrDefault(""), out var star) ? star : 1 }));
        return hand;
    }
}
