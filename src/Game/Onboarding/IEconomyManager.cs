namespace Lexaloo.Game;

public interface IEconomyManager
{
    /// <summary>Adds what the back end gave the player to what the game knows of their coins and products.</summary>
    void AddGranted(string productIdentifier, uint count);
}
