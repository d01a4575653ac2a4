namespace Lexaloo.Tests;

/// <summary>
/// For tests of the log's configuration, which the whole process shares: they run one after another, while no other test
/// runs, and put back what they found. Clock, event bus, log and the like are the running test's own.
/// </summary>
[CollectionDefinition(nameof(ProcessWideState), DisableParallelization = true)]
public sealed class ProcessWideState;
