using static Lanternhold.How;
using static Lanternhold.Meaning;

namespace Lanternhold;

/// <summary>How the player presses.</summary>
public enum How { Tap, Hold, Keyed }

/// <summary>What he means by it.</summary>
public enum Meaning
{
    /// <summary>He has it already, or could not mean what is there now. What lies there answers with a nod.</summary>
    Nothing,
    /// <summary>The hero rides to the sign, and its sheet asks, or asks once more. Costs nothing.</summary>
    Ask,
    /// <summary>He is sure: the next level is built, at once or as soon as the hero is there.</summary>
    Build,
    /// <summary>Silver flows into it for as long as he holds on.</summary>
    Pay,
    /// <summary>What a building earns, or its name and why nothing can be done there, and the hero rides to it. Costs nothing, and a finger that is held leads him on.</summary>
    Tell,
    /// <summary>The hero goes after an enemy.</summary>
    Hunt,
    /// <summary>The hero rides there; a finger that is held leads him.</summary>
    Ride,
    /// <summary>The same, but nobody asks him there what he wants to build.</summary>
    GoHome,
    /// <summary>He is done with the sheet, and the hero stays where he is.</summary>
    Close,
}

/// <summary>
/// What a press on the battle means. The rules are read from top to bottom, and the first that fits counts. They keep nothing in mind:
/// what lies there and what the player was doing says <see cref="Pressed"/>, what comes of it does <see cref="BuildingPresses"/>.
/// </summary>
public static class PressMeaning
{
    public static Meaning Of(in Pressed press) => press switch
    {
        // ---- what has just appeared was not meant
        { IsOfTheNight: true, How: Keyed } => Nothing,
        { IsOfTheNight: true } => GoHome,

        // ---- its sheet asks already: this is the answer
        // it may have come by itself: beside the sign he rides on
        { IsAnswer: true, IsBeside: true, How: not Keyed } => Ride,
        { IsAnswer: true, How: Keyed, IsChosen: false } => Ask,
        { IsAnswer: true } => Build,

        // ---- a sign, or the house to which it belongs
        { Had: >= WishState.Bought } or { HasJustGrown: true } => Nothing,
        { How: Keyed, Sign: null } => Nothing,
        // the road leads through a gate for which the silver is missing
        { How: Tap, IsGate: true, CanAfford: false } => Ride,
        // a held finger leads the hero past a sign, and over a house for which the silver is missing
        { How: Hold, Sign: not null, IsBeside: true } => Ride,
        // who leads the hero over walls that stand buys nothing there, and the road leads through a gate
        { How: Hold, IsGate: true, IsBuilt: true } => Ride,
        { How: Hold, IsBuilt: true, IsHere: false } or { How: Hold, IsHouse: true, CanAfford: false, IsHere: false } => Tell,
        { How: Hold, Sign: not null, CanPay: false, IsHere: true } => Ask,
        { How: Hold, Sign: not null } => Pay,
        { IsChosen: true, CanPay: true, IsLesson: false } => Build,
        // there is something to choose: he is asked when the hero is there, whatever he presses meanwhile
        { IsChosen: true, How: Tap, CanAfford: true, IsHere: false, IsLesson: false } => Build,
        { Sign: not null } => Ask,

        // ---- anything else
        { How: Tap, IsAtCross: true } => Close,
        { Told: not null } => Tell,
        // beside a window a press only closes that
        { IsBelowWindow: true } => Nothing,
        { How: Tap, Enemy: not null } => Hunt,
        _ => Ride,
    };
}
