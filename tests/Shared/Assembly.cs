// The engine has one main thread and one clock; tests that step it take turns.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
