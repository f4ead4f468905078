using Lanternhold.Bench;

CoreBench.Run();
