namespace Lexaloo.Game;

/// <summary>The desktop around the game's window.</summary>
public interface INotificationPlatform
{
    /// <summary>Whether the player looks at the game.</summary>
    bool IsInFront { get; }

    /// <summary>Whether the desktop can show notices.</summary>
    bool HasNotices { get; }

    /// <param name="key">Another notice with the same one takes its place.</param>
    /// <param name="tapped">The game's window is in front then.</param>
    void Show(string key, string title, string text, Action tapped);

    void WithdrawAll();
}
