namespace Lanternhold;

/// <summary>A pet of the player.</summary>
public sealed class PetData
{
    public int petId;
    public Rarity rarity;

    /// <summary>Its pieces, which it takes to grow.</summary>
    [Range(0, 1e9)] public int number;
    [Range(1, 1000)] public int level = 1;

    /// <summary>The highest level from which it has started over. No errand counts twice what lies below.</summary>
    [Range(0, 1000)] public int best;

    /// <summary>Its habits, by their places.</summary>
    public List<PetPassiveData> passive = [];

    public PetPassiveData? GetPassive(int i) => passive.ElementAtOrDefault(i);

    /// <summary>Gives it a habit in place of another one, or in the next place that is free. A locked one stays.</summary>
    public void AddPassive(int index, PetPassiveData passiveData)
    {
        PublisherService.NotifyListener(SubjectType.PetPassiveRarity, 1, QuestLocation.All, (int)passiveData.rarity);
        if (index >= passive.Count) passive.Add(passiveData);
        else if (!passive[index].isLock) passive[index] = passiveData;
    }

    public Resource GetResource() => new(ResourceType.Pet, petId, number, rarity: (int)rarity);
}

/// <summary>A habit of a pet.</summary>
public sealed class PetPassiveData
{
    public int passiveId;
    public Rarity rarity;

    /// <summary>What was rolled for it. The first value is what it gives.</summary>
    public float[] value = [];

    /// <summary>A new roll leaves it alone.</summary>
    public bool isLock;
}
