namespace Lexaloo.Game;

/// <summary>The running game, which begins anew for the next player.</summary>
public interface IGameRestart
{
    /// <summary>
    /// Closes what is open, shows that something goes on and authenticates again. Ends when the title screen stands.
    /// </summary>
    Task Restart();
}
