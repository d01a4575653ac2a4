namespace Lexaloo.App;

/// <summary>Tells a return from an advertisement from a return to the game.</summary>
public interface IAdOnScreen
{
    /// <summary>Whether one is shown that began less than the configured time ago.</summary>
    bool WasShownJustNow { get; }
}
