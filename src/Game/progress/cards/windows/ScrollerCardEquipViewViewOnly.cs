namespace Lanternhold;

/// <summary>Another player's hand, with all the places that a hand can have.</summary>
public sealed class ScrollerCardEquipViewViewOnly : MemberInfoPart
{
    [Field(Required = true)] public Element slots = null!;

    public override void SetData(MemberInfoProperty member)
    {
        var hand = ResourceDecodeHelper.DecodeCards(member.CardCode);
        slots.Fill<CardEquipmentView, int>("Prefabs/card_slot", [.. Enumerable.Range(0, CardService.MostSlots)], (view, place) => view.SetOther(hand.GetValueOrDefault(place)));
    }
}
