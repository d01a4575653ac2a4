namespace Lexaloo.Board;

/// <summary>A guest who plays with everybody for some days, and brings a prize.</summary>
public interface ICelebrityPartners
{
    /// <summary>The player has won the prize, and doesn't know it yet.</summary>
    bool CanDisplayRewards { get; }

    /// <summary>Whether he is here.</summary>
    bool IsActiveCelebribot(HqxId player);

    /// <summary>Throws a <see cref="CreateGameException"/> when the back end refuses.</summary>
    /// <param name="context">How the game began, for what is counted.</param>
    /// <returns>The running game if there is one. None when the guest has gone.</returns>
    Task<GameModel?> CreateGame(GameCreateType createType, string context);

    void ShowRewardDialog();
}
