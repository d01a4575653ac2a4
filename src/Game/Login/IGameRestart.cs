namespace Lexaloo.Game;

/// <summary>The running game, which begins anew for the next player.</summary>
public interface IGameRestart
{
    /// <summary>
    /// Covers and closes what is open, and authenticates again. Ends when the title screen stands.
    /// </summary>
    /// <param name="isNextKnown">Somebody else is authenticated already, and comes in without seeing the title.</param>
    Task Restart(bool isNextKnown);
}
