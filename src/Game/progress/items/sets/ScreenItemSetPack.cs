/*
 * Sells item sets through the shared pack window, given their family, names and unlock check.
 */
namespace Lanternhold;

public sealed record ItemSetPackProperty(int setId) : SetPackProperty(setId);

public sealed class ScreenItemSetPack() : ScreenSetPack<ItemSetPackProperty>(PackFamilies.ItemSets, ItemSetService.GetLocalizeSetName, ItemSetService.CheckSetUnlock);
