// Small players fight the campaign, to find out how hard it is. docs/balance.md says what for.
//
//   dotnet run --project tools/balance -c Release -- [STAGES] [PLAYERS] [SEEDS]
//   dotnet run --project tools/balance -c Release -- watch STAGE [PLAYER] [SEED]
//   dotnet run --project tools/balance -c Release -- career [LAST STAGE] [SEED] [PLAYER]
//   dotnet run --project tools/balance -c Release -- days [DAYS] [SEED] [PLAYER] [FOLDER] [shakes]
//   dotnet run --project tools/balance -c Release -- hour [FOLDER] [SEED] [PLAYER] [MINUTES]
//   dotnet run --project tools/balance -c Release -- newcomers FOLDER [STAGES] [PLAYERS] [SEEDS] [DAY WITHOUT BUILDING]
//   dotnet run --project tools/balance -c Release -- fights FOLDER [STAGES] [SEEDS] [PLAYERS]
//   dotnet run --project tools/balance -c Release -- owned FOLDER [STAGES] [SEEDS] [PLAYER] [FACTORS]
//   dotnet run --project tools/balance -c Release -- boss FOLDER [STAGES] [DIFFICULTY] [REACTION] [SEEDS]
//   dotnet run --project tools/balance -c Release -- levels FOLDER [STAGES] [ROUNDS] [PLAYER]
//   dotnet run --project tools/balance -c Release -- report [SEEDS] [STAGES]
//   dotnet run --project tools/balance -c Release -- weapons [STAGE] [SEEDS] [PLAYER] [NUMBERS]
//   dotnet run --project tools/balance -c Release -- perks [STAGE] [SEEDS] [PLAYER] [NUMBERS]
//   dotnet run --project tools/balance -c Release -- favors [STAGE] [SEEDS] [PLAYER] [RARITIES] [NUMBERS]
//   dotnet run --project tools/balance -c Release -- walk FOLDER [STAGE] [WALKS] [PLAYER] [FIRST ROW]
//   dotnet run --project tools/balance -c Release -- save FOLDER STAGE TO [MORNINGS] [PLAYER]
//   dotnet run --project tools/balance -c Release -- mine [PLAYERS]
//   dotnet run --project tools/balance -c Release -- winter [PLAYERS]
//   dotnet run --project tools/balance -c Release -- openings [STAGES] [SEEDS] [PLAYER] [FOLDER]
//   dotnet run --project tools/balance -c Release -- endings FOLDER [STAGES] [SEEDS] [PLAYER] [CARDS]
//   dotnet run --project tools/balance -c Release -- plans FOLDER [STAGES] [MORNINGS]
//   dotnet run --project tools/balance -c Release -- forms [STAGES] [MORNINGS]
//   dotnet run --project tools/balance -c Release -- loiterers [STAGES] [PLAYER] [SEED]
//   dotnet run --project tools/balance -c Release -- views [STAGES] [PLAYER] [SEED] [WINDOW]
//   dotnet run --project tools/balance -c Release -- waits FOLDER [STAGES] [SEEDS] [PLAYER]
//   dotnet run --project tools/balance -c Release -- soldiers [STAGES] [PLAYERS] [SEEDS] [barracks] [horn]
//   dotnet run --project tools/balance -c Release -- sets [STAGE] [SEEDS] [PLAYER]
using Lanternhold.Tools;

string Word(int index, string otherwise) => args.ElementAtOrDefault(index) ?? otherwise;
int Number(int index, int otherwise) => args.Length > index ? int.Parse(args[index]) : otherwise;

switch (Word(0, ""))
{
    case "watch": Balance.Watch(Number(1, 101001), Word(2, "curve"), (ulong)Number(3, 1)); break;
    case "career": Career.Run(Number(1, 106005), Number(2, 0), Word(3, "fresh")); break;
    case "days": Lanternhold.Tools.Home.Shakes = Word(5, "") == "shakes"; Days.Run(Number(1, 60), Number(2, 0), Word(3, "fresh"), Word(4, "")); break;
    case "hour": FirstHour.Run(Word(1, ""), Number(2, 0), Word(3, "fresh-stander"), Number(4, 60)); break;
    case "newcomers": Newcomers.Run(args[1], Word(2, "easy101"), Word(3, "stander,clumsy,fresh"), Number(4, 6), Number(5, 0)); break;
    case "fights": Fights.Run(args[1], Word(2, "easy"), Number(3, 1), Word(4, "fresh,late,clumsy,still,parked")); break;
    case "owned": Owned.Run(args[1], Word(2, "easy"), Number(3, 2), Word(4, "fresh"), Word(5, "")); break;
    case "boss": BossNights.Run(args[1], Word(2, "easy"), Number(3, 0), float.Parse(Word(4, ".5")), Number(5, 2)); break;
    case "levels": Levels.Run(args[1], Word(2, "hard,nightmare"), Word(3, "6"), Word(4, "fresh")); break;
    case "report": Report.Run(Number(1, 5), Word(2, "easy")); break;
    case "weapons": Gear.Weapons(Number(1, 102002), Number(2, 4), Word(3, "stander"), Word(4, "")); break;
    case "perks": Gear.Perks(Number(1, 104003), Number(2, 1), Word(3, "behind"), Word(4, "")); break;
    case "favors": Gear.Favors(Number(1, 104002), Number(2, 2), Word(3, "curve"), Word(4, "1234"), Word(5, "")); break;
    case "sets": Gear.Sets(Number(1, 102002), Number(2, 8), Word(3, "stander"), Word(4, "")); break;
    case "walk": Walks.Run(args[1], Number(2, 105001), Number(3, 6), Word(4, "stander"), Number(5, 2), Word(6, "0")); break;
    case "save": Saves.Run(args[1], Number(2, 101005), args[3], Number(4, 2), Word(5, "posts")); break;
    case "walk one": Walks.Walk(args[1], Number(2, 0), Number(3, 1), args[4], Number(5, 2), args[6]); break;
    case "mine": Diggers.Run(Number(1, 40)); break;
    case "winter": LongNights.Run(Number(1, 40)); break;
    case "openings": Openings.Run(Word(1, "easy"), Number(2, 3), Word(3, "behind"), Word(4, "")); break;
    case "endings": Openings.RunEndings(args[1], Word(2, "easy"), Number(3, 6), Word(4, "late"), Word(5, "242,243,230,231,232,237")); break;
    case "plans": Plans.Run(args[1], Word(2, "easy"), Number(3, 1)); break;
    case "plans one": Plans.Tell(args[1], Number(2, 0), Number(3, 1)); break;
    case "forms": Forms.Run(Word(1, "easy"), Number(2, 2)); break;
    case "loiterers": Loiterers.Run(Word(1, "easy"), Word(2, "stander"), Number(3, 1)); break;
    case "soldiers": Soldiers.Run(Word(1, "easy101"), Word(2, "fresh-stander"), Number(3, 6), Word(4, ""), Word(5, "")); break;
    case "views": Views.Run(Word(1, "easy"), Word(2, "stander"), Number(3, 1), Word(4, "1280x720")); break;
    case "waits": Waits.Run(args[1], Word(2, "101005,102005,103005,104005,105005,106005"), Number(3, 1), Word(4, "duellist-posts")); break;
    // the tasks of single processes
    case "loiterers one": Loiterers.Play(Number(1, 0), args[2], Number(3, 1)); break;
    case "views one": Views.Play(Number(1, 0), args[2], Number(3, 1), args[4]); break;
    case "waits one": Waits.Play(args[1], Number(2, 0), args[3], Number(4, 1)); break;
    case "soldiers one": Soldiers.Play(Number(1, 0), args[2], Number(3, 1), args[4], args[5]); break;
    case "openings one": Openings.Play(Number(1, 0), args[2], Number(3, 1), Word(4, "")); break;
    case "endings one": Openings.PlayEnding(args[1], Number(2, 0), args[3], Number(4, 1), args[5]); break;
    case "newcomers one": Newcomers.Play(args[1], Number(2, 0), args[3], Number(4, 1), Number(5, 1), Number(6, 0), Number(7, 1), Number(8, 0)); break;
    case "play one": Balance.Play(Number(1, 0), args[2], Number(3, 1)); break;
    case "levels one": Levels.Find(args[1], Number(2, 0), Number(3, 1), args[4]); break;
    default: Balance.Run(args); break;
}
