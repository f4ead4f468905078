using static Lanternhold.PressedThings;

namespace Lanternhold;

/// <summary>Where a press sends the hero: to what he is to build, after an enemy, or just there.</summary>
static class PressedWay
{
    /// <summary>He rides there to build.</summary>
    public static void Buy(BuildSlot sign)
    {
        SheetPlace.Miss();
        WishList.Want(sign, WishState.Sure);
    }

    /// <summary>To the ground that was pressed, also behind a roof, or to that before a house, unless somebody else has taken the press.</summary>
    public static void Ride(in Pressed press)
    {
        if (Joystick.IsAnswered) return;
        // the finger has slipped on what is bought already
        if (press.Had >= WishState.Bought)
        {
            press.Sign!.Nod();
            return;
        }
        var meaning = PressMeaning.Of(press);
        if (meaning == Meaning.Hunt && press.Enemy is { } enemy)
        {
            Joystick.Hunt(enemy);
            return;
        }
        // who rides home to see the new day goes on
        if (meaning == Meaning.GoHome && Joystick.IsMakingRoom) return;
        if (SheetPlace.IsMissed(Camera.ToWindow(press.At))) return;
        if (BossMark.Past(press.At) is { } past)
        {
            Joystick.RideTo(past, isExact: true);
            return;
        }
        // a house that reaches up into a place to go to is not meant
        var place = BossMark.Meant(press.At);
        var house = place == press.At ? BuildingAt(place) : null;
        // by night nobody has time for letters
        if (house == null && !BattleManager.IsNight) SmallTalk.Ask(press.At, out place);
        var (at, isBesideKeep) = GroundAt(place, house);
        PoolService.Spawn("GamePlay/Misc/pressed", at);
        // its sign lies where everybody rides past
        Joystick.RideTo(at, makesRoom: isBesideKeep || meaning == Meaning.GoHome);
    }
}
