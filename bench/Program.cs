using Lanternhold.Bench;

CoreBench.Run();
SaveBench.Run();
BattleBench.Run();
