namespace Lexaloo.Ui;

/// <param name="Dialog">None unless it was spawned.</param>
public readonly record struct DialogSpawnResult<T>(DialogSpawnStatus Status, T? Dialog)
    where T : class;
