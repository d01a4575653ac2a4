namespace Lexaloo.Ui;

/// <summary>Something that a feature shows on its own account. Rows say when, and how often.</summary>
/// <param name="Key">As the rows name it.</param>
/// <param name="ShouldShow">Whether it is due now; not if the answer takes too long.</param>
/// <param name="Show">Begins to show it, and doesn't wait for its end.</param>
public sealed record PopupConfig(string Key, Func<Task<bool>> ShouldShow, Action Show)
{
    public PopupConfig(string key, Func<bool> shouldShow, Action show)
        : this(key, () => Task.FromResult(shouldShow()), show) { }

    /// <summary>Those that come after it in their order wait for its answer as long.</summary>
    public TimeSpan Patience { get; init; } = TimeSpan.FromSeconds(2);
}
