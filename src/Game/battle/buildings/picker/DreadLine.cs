namespace Lanternhold;

/// <summary>Who is afraid of a building: his face, and what he says to it.</summary>
public sealed class DreadLine : Group
{
    [Field(Required = true)] public Portrait face = null!;
    [Field(Required = true)] public Text words = null!;

    /// <summary>It is only there where somebody is.</summary>
    public bool Show(BuildingDataContainer building)
    {
        var guest = Dreaded.By(building);
        if (guest != 0) (face.rig, words.text) = ($"unit-{guest}", Dreaded.Here(building, guest));
        Object.SetActive(guest != 0);
        return guest != 0;
    }
}
