namespace Lexaloo.Game;

/// <summary>Where a player who isn't logged in says how he wants to play.</summary>
public interface ITitleScreen
{
    /// <summary>Ends when it stands.</summary>
    Task Show();
}
