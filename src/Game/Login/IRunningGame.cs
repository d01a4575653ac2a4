using System.Collections;

namespace Lexaloo.Game;

/// <summary>The game that the player sees.</summary>
public interface IRunningGame
{
    /// <summary>
    /// Begins anew for the next player: covers and closes what is open, and authenticates again. Ends when the title screen
    /// stands.
    /// </summary>
    /// <param name="isNextKnown">Somebody else is authenticated already, and comes in without seeing the title.</param>
    Task Restart(bool isNextKnown);

    /// <summary>Does long work without stopping the picture. Until all is done, nothing else happens.</summary>
    Task DoInParts(IEnumerable parts);
}
