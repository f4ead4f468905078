using Lanternhold.Bench;

// all, or one by its name
foreach (var (name, run) in (ReadOnlySpan<(string, Action)>)[
    ("core", CoreBench.Run), ("save", SaveBench.Run), ("battle", () => BattleBench.Night(300)), ("favors", () => BattleBench.Night(300, favors: 12)), ("items", () => BattleBench.Night(300, outfit: [1009, 2009, 3005, 4008])), ("crowd", () => BattleBench.Night(3000)),
    ("boss", BattleBench.Boss), ("waves", BattleBench.ThreeWaves), ("window", WindowBench.Run)])
    if (args.Length == 0 || args.Contains(name)) run();
