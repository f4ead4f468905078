namespace Lanternhold;

/// <summary>Who is afraid of a building: his face, and what he says to it. A card that would rather keep its silver speaks first.</summary>
public sealed class DreadLine : Group
{
    [Field(Required = true)] public Portrait face = null!;
    [Field(Required = true)] public Image card = null!;
    [Field(Required = true)] public Text words = null!;

    /// <summary>It is only there where somebody is.</summary>
    public bool Show(BuildingDataContainer building)
    {
        var (guest, minds) = (Dreaded.By(building), BuildingService.Hurts?.Invoke(building));
        if (minds != null) (card.picture, words.text) = (minds, Texts.Get("unit", "minds_silver"));
        else if (guest != 0) (face.rig, words.text) = ($"unit-{guest}", Dreaded.Here(building, guest));
        card.Object.SetActive(minds != null);
        face.Object.SetActive(minds == null);
        var isSaid = guest != 0 || minds != null;
        Object.SetActive(isSaid);
        return isSaid;
    }
}
