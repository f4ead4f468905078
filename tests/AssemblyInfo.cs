// The game is one run of static services, so tests take turns.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
