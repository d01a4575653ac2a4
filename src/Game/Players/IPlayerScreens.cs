namespace Lexaloo.Game;

/// <summary>Leads from somebody to a game with them.</summary>
public interface IPlayerScreens
{
    /// <summary>Asks for the language, and begins the game.</summary>
    void ShowCreateGameDialog(UserModel opponent, GameCreateType createType);
}
