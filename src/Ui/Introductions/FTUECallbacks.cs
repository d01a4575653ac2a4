namespace Lexaloo.Ui;

/// <summary>How a player takes an introduction. Exactly one of the last three comes, however it ends.</summary>
public sealed record FTUECallbacks
{
    public Action? OnViewed { get; init; }

    /// <summary>Gets the page that shows now.</summary>
    public Action<int>? OnIndexChanged { get; init; }

    /// <summary>He has come to its last page, or wants no more of it: the time to mark it as seen.</summary>
    public Action? OnSeen { get; init; }

    public Action? OnContinue { get; init; }

    public Action? OnNotNow { get; init; }

    public Action? OnClose { get; init; }
}
