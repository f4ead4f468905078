namespace Lanternhold;

public sealed class PlayerFeatureData
{
    public Dictionary<FeatureType, bool> unlockFeatures = [];

    /// <summary>Those whose opening the player has seen.</summary>
    public List<FeatureType> showedFeature = [];
    public List<int> lockedParts = [];
}

public sealed class PlayerFeature : DataPlayerBaseGeneric<PlayerFeatureData>
{
    public PlayerFeature() => type = DataPlayerType.PlayerFeature;

    protected override void Validate()
    {
        dataBase.unlockFeatures ??= [];
        dataBase.showedFeature ??= [];
        dataBase.lockedParts ??= [];
    }

    public bool IsUnlockFeature(FeatureType feature) => dataBase.unlockFeatures.GetValueOrDefault(feature);

    /// <summary>What is open stays open.</summary>
    public void SetUnlockFeature(FeatureType feature, bool isUnlock)
    {
        if (IsUnlockFeature(feature)) return;
        dataBase.unlockFeatures[feature] = isUnlock;
        Save();
    }

    /// <summary>Closes a feature, for what comes back each season.</summary>
    public void LockFeature(FeatureType feature)
    {
        dataBase.unlockFeatures[feature] = false;
        dataBase.showedFeature.Remove(feature);
        Save();
    }

    public void AddFeatureShowed(FeatureType feature)
    {
        if (dataBase.showedFeature.Contains(feature)) return;
        dataBase.showedFeature.Add(feature);
        Save();
    }
}
