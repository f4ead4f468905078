namespace Lanternhold;

/// <summary>The stats of another player's hero, by what he wears and who fights beside him. His power is what he says himself: only he knows all of his cards.</summary>
public sealed class HeroShowStatOutGameWithInputItem : MemberInfoPart
{
    /// <summary>More has no room, and no hero.</summary>
    const float most = 999_999;

    [Field(Required = true)] public Text damageTxt = null!, healthTxt = null!, power = null!;

    public override void SetData(MemberInfoProperty member)
    {
        var known = new Dictionary<StatProviderType, object> { [StatProviderType.Item] = ResourceDecodeHelper.DecodeItemsDict(member.ItemCode) };
        if (ResourceDecodeHelper.DecodePetOnlineDataDelivery(member.PetCode) is { } pets) known[StatProviderType.Pet] = pets;
        var stats = HeroStatViewService.GetOnlineStatDelivery(known).statCollection;
        damageTxt.text = U.FormatStrength(Math.Clamp(stats.GetValue(RPGStatType.Attack), 0, most));
        healthTxt.text = U.FormatStrength(Math.Clamp(stats.GetValue(RPGStatType.Health), 0, most));
        power.text = U.FormatAmount(member.Power);
    }
}
