using Brisko.Core.Util;
using Lexaloo.Common.Observables;

namespace Lexaloo.Board;

// Links to a game, or to somebody to play with.
public sealed partial class GameUIManager
{
    /// <summary>A game that is known opens at once. What is new there comes to its board.</summary>
    public async Task WhenKnown(DeepLinkParameters parameters)
    {
        await WhenInitialized;
        if (parameters.LxGameID is { } game && _gamesManager.GetGame(game) is null)
            await Task.WhenAll(
                _gamesManager.FetchGameAsync(game),
                _gamesManager.HasFetchedGamesSinceColdLaunch.WhenValueIsTrueAsync()
            );
    }

    public async Task ExecuteDeepLink(DeepLinkParameters parameters)
    {
        if (parameters.LxGameID is { } gameId)
            await DeepLinkToGameById(gameId, parameters);
        else if (
            parameters is { LxAction: DeepLinkAction.Navigate, LxOpponentID: { } account }
            && parameters.LxScreenEnum == DeepLinkScreen.CreateGameDialog
        )
            await ShowCreateGameDialog(new Pid(account));
        else if ((parameters.LxOpponentID ?? parameters.LxUserID) is { } opponent)
            DeepLinkToOpponent(new HqxId(opponent), parameters.LxFindGame == true);
    }

    public async Task DeepLinkToGameById(long gameId, DeepLinkParameters parameters)
    {
        // Who is there already keeps the tiles that he has laid.
        if (
            _gameboardManager.ActiveGameId.Value == gameId
            && _navigationManager.IsOnGameboardRoute
            && parameters.LxAction != DeepLinkAction.Chat
        )
            return;
        if (_gamesManager.GetGame(gameId) is not { } game)
        {
            Log<GameUIManager>.Warn("Failed to deeplink to non-existent game lxGameId={0}.", gameId);
            return;
        }
        if (!_gamesManager.IsGameSupported(game))
        {
            Log<GameUIManager>.Warn("Failed to deeplink to unsupported game lxGameId={0}", gameId);
            return;
        }
        if (!await EnterGame(game, "deep_link_chat", parameters.LxAction == DeepLinkAction.Chat))
            Log<GameUIManager>.Warn(
                "Failed to deeplink to game lxGameId={0}. GameUIManager.EnterGame returned false.",
                gameId
            );
    }

    private async Task ShowCreateGameDialog(Pid account)
    {
        if (_userManager.GetUser(account) is null)
            await _userManager
                .FetchUsersAndProfilesByVridsAsync([account], UserGroup.Miscellaneous)
                .WrapWithLoadingPage(_dialogManager);
        if (_userManager.GetUser(account) is { IsCurrentUser: false } user)
            _playerScreens()?.ShowCreateGameDialog(user, GameCreateType.WelcomeWagon);
    }

    /// <param name="findGame">One that the two play already will do.</param>
    private void DeepLinkToOpponent(HqxId opponent, bool findGame)
    {
        if (opponent == _userManager.CurrentUserId)
            _dialogManager.SpawnStandardDialog("GameWithYourSelfErrorDialog");
        else if (
            findGame && _gamesManager.ActiveGames.FirstOrDefault(game => game.Opponent?.HqxId == opponent) is { } game
        )
            EnterGame(game, "games_list");
        else
            StartCreateGameFlow(opponent, GameCreateType.DeeplinkUser).DoNotAwait(Log<GameUIManager>.Instance);
    }
}
