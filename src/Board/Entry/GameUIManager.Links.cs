using Brisko.Core.Util;
using Lexaloo.Common.Observables;

namespace Lexaloo.Board;

// Links to a game, or to somebody to play with.
public sealed partial class GameUIManager : IDeepLinkHelper
{
    /// <summary>A game that is known opens at once. What is new there comes to its board.</summary>
    public async Task WhenKnown(DeepLinkParameters parameters)
    {
        if (parameters.LxGameID is { } game && _gamesManager.GetGame(game) is null)
            await Task.WhenAll(
                _gamesManager.FetchGameAsync(game),
                _gamesManager.HasFetchedGamesSinceColdLaunch.WhenValueIsTrueAsync()
            );
        else if (InvitedAccount(parameters) is { } account && _userManager.GetUser(account) is null)
            await _userManager.FetchUsersAndProfilesByVridsAsync([account], UserGroup.Miscellaneous);
    }

    public LinkGoal GoalOf(DeepLinkParameters parameters) =>
        FindGame(parameters) is { } game ? GoalOf(game)
        : parameters.LxGameID is not null ? LinkGoal.Nowhere
        : InvitedAccount(parameters) is { } account
            ? LinkGoal.ElsewhereIf(_userManager.GetUser(account) is { IsCurrentUser: false })
        // The new game comes over the board at which he sits, and so does why there is none.
        : _gameboardManager.ActiveGameId.Value is not null && OpponentOf(parameters) is not null ? LinkGoal.Here
        : LinkGoal.Elsewhere;

    /// <summary>Whoever sits at its board keeps the tiles that he has laid.</summary>
    public LinkGoal GoalOf(GameModel game) =>
        !_gamesManager.IsGameSupported(game) ? LinkGoal.Nowhere
        : _gameboardManager.ActiveGameId.Value == game.Id ? LinkGoal.Here
        : LinkGoal.Elsewhere;

    /// <summary>Where the player is on his way to a board, it opens next. What he is asked there can wait.</summary>
    public async Task EnterLinked(GameModel game, bool showChat = false)
    {
        await _coordinator.LeaveQuestion(game);
        if (_coordinator.IsAskedAbout(game))
            return;
        await _coordinator.WhenFree();
        await EnterGame(game, "deeplink", showChat);
    }

    public async Task ExecuteDeepLink(DeepLinkParameters parameters)
    {
        if (FindGame(parameters) is { } game)
            await EnterLinked(game, parameters.LxAction == DeepLinkAction.Chat);
        else if (InvitedAccount(parameters) is { } account)
            _playerScreens()?.ShowCreateGameDialog(_userManager.GetUser(account)!, GameCreateType.WelcomeWagon);
        else if (OpponentOf(parameters) == _userManager.CurrentUserId)
            _dialogManager.SpawnStandardDialog("GameWithYourSelfErrorDialog");
        else if (OpponentOf(parameters) is { } opponent)
            StartCreateGameFlow(opponent, GameCreateType.DeeplinkUser).DoNotAwait(Log<GameUIManager>.Instance);
    }

    /// <summary>Where a link leads elsewhere, what the player is asked on the way to a board can wait, too.</summary>
    public async Task<bool> MakeWay(DeepLinkParameters parameters, LinkGoal goal)
    {
        if (goal == LinkGoal.Elsewhere && parameters.LxStayONCurrentScreen != true && FindGame(parameters) is null)
            await _coordinator.LeaveQuestion(null);
        return true;
    }

    /// <summary>Whom the player is asked to play with.</summary>
    private static Pid? InvitedAccount(DeepLinkParameters parameters) =>
        parameters
            is {
                LxAction: DeepLinkAction.Navigate,
                LxScreenEnum: DeepLinkScreen.CreateGameDialog,
                LxOpponentID: { } account,
            }
            ? new(account)
            : null;

    private static HqxId? OpponentOf(DeepLinkParameters parameters) =>
        (parameters.LxOpponentID ?? parameters.LxUserID) is { } opponent ? new(opponent) : null;

    /// <summary>The one that is named, or one that the two play already if that will do.</summary>
    private GameModel? FindGame(DeepLinkParameters parameters) =>
        parameters.LxGameID is { } id ? _gamesManager.GetGame(id)
        : parameters.LxFindGame == true && OpponentOf(parameters) is { } opponent
            ? _gamesManager.ActiveGames.FirstOrDefault(game => game.Opponent?.HqxId == opponent)
        : null;
}
