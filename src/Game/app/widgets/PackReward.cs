namespace Lanternhold;

/// <summary>One of several things in a pack, with its amount beside it: "Prefabs/pack_reward". Its plate ends behind what is shown last.</summary>
public sealed class PackReward : IconView
{
    public override void SetData(Resource resource, bool removeIfNumberEqualOne = true, int rarity = -1, bool autoGetRarity = true, bool isShowNumber = true)
    {
        base.SetData(resource, removeIfNumberEqualOne, rarity, autoGetRarity, isShowNumber);
        Element last = value.text == "" ? drawing : value;
        width = last.x + last.width + drawing.x;
    }
}
