namespace Lanternhold;

/// <summary>Things to show, each as it is: equipment with its upgrades.</summary>
public sealed record ToastResourcesProperties(Resource[] resources, object? source = null);

/// <summary>Shows things that the player got, without telling anybody when it closes.</summary>
public sealed class ScreenShowResources : RewardsWindow<ToastResourcesProperties>
{
    protected override void OnPropertySet()
    {
        SoundManager.Play(SoundUI.sfx_ui_claim);
        Show([.. Property.resources.Select(static resource => (resource, resource.rarity))]);
    }
}
