/*
 * Shows the pets of another player, decoded from his member info, with one view for each place.
 */
namespace Lanternhold;

/// <summary>Who fights beside another player's hero.</summary>
public sealed class GuildMemberInfoPetViewList : MemberInfoPart
{
    /// <summary>By their places.</summary>
    [Field(Required = true)] public List<IconView> views = [];

    public override void SetData(MemberInfoProperty member)
    {
        var pets = ResourceDecodeHelper.DecodePetOnlineDataDelivery(member.PetCode)?.dictPetInBattle;
        // If the code yields nothing, pets is null and each place is drawn empty, just as a place
        // without a pet is.
        for (var place = 0; place < views.Count; place++) Show(views[place], pets?.GetValueOrDefault(place));
    }

    static void Show(IconView view, PetData? pet)
    {
        view.drawing.opacity = pet == null ? .4f : 1;
        if (pet == null)
        {
            (view.picture, view.colours, view.drawing.picture, view.value.text) = ("slot-empty", "", "paw", "");
            view.crest?.Object.SetActive(false);
            return;
        }
        // An empty place has changed the picture, so the frame is put back before the pet is
        // drawn.
        view.picture = "frame";
        view.SetData(pet.GetResource(), isShowNumber: false);
        view.value.text = PetListService.GetLocalizePetLevel(pet.level);
    }
}
