namespace Lexaloo.Ui;

/// <summary>Something that a feature shows on its own account. Rows say when, and how often.</summary>
/// <param name="Key">As the rows name it.</param>
/// <param name="ShouldShow">
/// Whether it is due now. Who takes too long to say so holds up nobody, and is asked again if nothing has shown by then.
/// </param>
/// <param name="Show">Begins to show it, and gives what shows. What didn't show counts as unseen.</param>
public sealed record PopupConfig(string Key, Func<Task<bool>> ShouldShow, Func<ShownPopup?> Show)
{
    public PopupConfig(string key, Func<bool> shouldShow, Func<ShownPopup?> show)
        : this(key, () => Task.FromResult(shouldShow()), show) { }

    /// <summary>Says itself whether it shows.</summary>
    public PopupConfig(string key, Func<Task<bool>> shouldShow, Func<bool> show)
        : this(key, shouldShow, () => show() ? new ShownPopup() : null) { }

    public PopupConfig(string key, Func<bool> shouldShow, Func<bool> show)
        : this(key, () => Task.FromResult(shouldShow()), show) { }

    /// <summary>Opens a dialog, if it may come.</summary>
    /// <param name="whenMissed">Takes back what says that the player has seen it.</param>
    public PopupConfig(string key, Func<Task<bool>> shouldShow, Func<DialogController?> show, Action? whenMissed = null)
        : this(key, shouldShow, () => show() is { } dialog ? new ShownPopup(dialog, whenMissed) : null) { }

    public PopupConfig(string key, Func<bool> shouldShow, Func<DialogController?> show, Action? whenMissed = null)
        : this(key, () => Task.FromResult(shouldShow()), show, whenMissed) { }

    /// <summary>Always shows.</summary>
    public PopupConfig(string key, Func<Task<bool>> shouldShow, Action show)
        : this(key, shouldShow, Always(show)) { }

    public PopupConfig(string key, Func<bool> shouldShow, Action show)
        : this(key, () => Task.FromResult(shouldShow()), show) { }

    /// <summary>Those that come after it in their order wait for its answer as long.</summary>
    public TimeSpan Patience { get; init; } = TimeSpan.FromSeconds(2);

    /// <summary>It goes with the screen on which it stands. Who leaves that at once hasn't read it.</summary>
    public bool IsHint { get; init; }

    /// <summary>What it is about, where it is counted. Else that is the game on the board.</summary>
    public Func<string?>? CountedAs { get; init; }

    private static Func<ShownPopup?> Always(Action show) =>
        () =>
        {
            show();
            return new ShownPopup();
        };
}
