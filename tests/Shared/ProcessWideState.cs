namespace Lexaloo.Tests;

/// <summary>
/// For tests that replace something the whole process shares (the logging configuration, a singleton, the task
/// utilities' dispatcher): they run one after another, while no other test runs, and put back what they found.
/// </summary>
[CollectionDefinition(nameof(ProcessWideState), DisableParallelization = true)]
public sealed class ProcessWideState;
