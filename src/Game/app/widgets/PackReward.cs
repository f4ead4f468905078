namespace Lanternhold;

/// <summary>One of several things in a pack, with its amount beside it: "Prefabs/pack_reward". The plate of one without an amount ends behind the drawing.</summary>
public sealed class PackReward : IconView
{
    float whole;

    public override void OnCreate()
    {
        base.OnCreate();
        whole = width;
    }

    public override void SetData(Resource resource, bool removeIfNumberEqualOne = true, int rarity = -1, bool autoGetRarity = true, bool isShowNumber = true)
    {
        base.SetData(resource, removeIfNumberEqualOne, rarity, autoGetRarity, isShowNumber);
        width = value.text == "" ? drawing.width + 2 * drawing.x : whole;
    }
}
