namespace Lanternhold;

/// <summary>A place where a hero wears something, with the level of the place. The template is "Prefabs/item_view".</summary>
public sealed class ItemEquipmentView : IconView
{
    public void SetData(ItemType kind, ItemResource? item, int level)
    {
        claimLabel?.Object.SetActive(false);
        drawing.opacity = item == null ? .4f : 1;
        if (item == null)
        {
            drawing.picture = $"Graphics/IconFusions/{(int)kind}";
            (picture, colours, value.text, upgrades!.text) = ("slot-empty", "", "", "");
            crest?.Object.SetActive(false);
            return;
        }
        picture = "frame";
        SetData(item);
        // it is the place that grows, whatever lies in it
        value.text = Texts.Get("inventory", "level", level + 1);
    }
}

/// <summary>Another player's hero, and what he wears. A press on a thing tells what it is.</summary>
public sealed class ScrollerItemEquipViewViewOnly : MemberInfoPart
{
    [Field(Required = true)] public Figure hero = null!;
    /// <summary>In the order of <see cref="ItemService.Places"/>.</summary>
    [Field(Required = true)] public List<ItemEquipmentView> views = [];

    public override void SetData(MemberInfoProperty member)
    {
        var items = ResourceDecodeHelper.DecodeItemsDict(member.ItemCode);
        hero.rig = ItemService.GetHero(items.Values);
        foreach (var (kind, view) in ItemService.Places.Zip(views))
        {
            var item = items.GetValueOrDefault((int)kind);
            view.SetData(kind, item, item?.level ?? 0);
            view.SetCallBack(() => { if (item != null) UILoader.ShowModal(ModalKey.ItemInfo, new ItemInfoProperty(item, isOther: true)).Forget("A thing of another player"); });
        }
    }
}
