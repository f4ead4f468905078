namespace Lanternhold;

/// <summary>What is open to the player.</summary>
[Kept(DataPlayerType.PlayerFeature)]
public sealed class PlayerFeature : PlayerRecord
{
    public Dictionary<FeatureType, bool> unlockFeatures = [];

    /// <summary>Those whose opening the player has seen.</summary>
    public List<FeatureType> showedFeature = [];
    public List<int> lockedParts = [];

    public bool IsUnlockFeature(FeatureType feature) => unlockFeatures.GetValueOrDefault(feature);

    /// <summary>What is open stays open.</summary>
    public void SetUnlockFeature(FeatureType feature, bool isUnlock)
    {
        if (IsUnlockFeature(feature)) return;
        unlockFeatures[feature] = isUnlock;
        Save();
    }

    /// <summary>Closes a feature, for what comes back each season.</summary>
    public void LockFeature(FeatureType feature)
    {
        unlockFeatures[feature] = false;
        showedFeature.Remove(feature);
        Save();
    }

    public void AddFeatureShowed(FeatureType feature)
    {
        if (showedFeature.Contains(feature)) return;
        showedFeature.Add(feature);
        Save();
    }
}
