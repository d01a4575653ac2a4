namespace Lexaloo.Game;

/// <summary>Leads from somebody to a game with them.</summary>
public interface IPlayerScreens
{
    /// <summary>Asks for the language, and begins the game.</summary>
    void ShowCreateGameDialog(UserModel opponent, GameCreateType createType);

    /// <summary>Tells about somebody who has invited the player, until he accepts or goes back.</summary>
    Task ShowInvitingPlayer(UserModel opponent, Action accept);
}
