/*
 * Ties the item set window to its feature and previews set 2.
 */
namespace Lanternhold;

sealed class ItemSetFeature : Feature
{
    public ItemSetFeature()
    {
        Window = ModalKey.ScreenItemSetPack;
        Preview(() => new ItemSetPackProperty(2));
    }
}
