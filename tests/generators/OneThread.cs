// Game state is static and a process has one window: the tests of a project run one after another.
[assembly: Xunit.CollectionBehavior(DisableTestParallelization = true, MaxParallelThreads = 1)]
