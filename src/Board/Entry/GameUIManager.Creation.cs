using System.Net;
using Brisko.Plenk.Services.Common;
using Lexaloo.Common.Observables;
using Lexaloo.Simulation;

namespace Lexaloo.Board;

// New games. Each opens on the board, and meanwhile no other one does.
public sealed partial class GameUIManager
{
    /// <summary>Those that didn't come at once, of each wish the last one.</summary>
    private readonly Dictionary<NewGame, LateGame> _late = [];

    /// <summary>The one to whose board the player is on his way.</summary>
    private NewGame? _asked;

    /// <returns>None when there is no new game. The player knows why.</returns>
    /// <param name="language">None for what both play, or else what the opponent does.</param>
    public async Task<GameModel?> StartCreateGameFlow(
        HqxId opponentId,
        GameCreateType createType,
        GameType gameType = GameType.Classic,
        LocaleCode? language = null
    )
    {
        var game = await Create("game_create", gameType, opponentId, () =>
            FindUnseen(opponentId, gameType) is { } late && late.Language == (language ?? late.Language)
                ? Task.FromResult<GameModel?>(late)
                : CreateWith(opponentId, createType, gameType, language)
        );
        if (game is { IsAgainstPracticePartner: false, IsAgainstOpenPracticePartner: false })
            GameTaxonomy.TrackNewGameCreation(game);
        return game;
    }

    /// <summary>
    /// Begins several games at once, and opens the first unless the player has gone elsewhere. Whoever can't play now is left
    /// out.
    /// </summary>
    /// <returns>In the opponents' order, with none where there is no new one.</returns>
    public async Task<IReadOnlyList<GameModel?>> StartSeveralGames(
        IEnumerable<HqxId> opponents,
        GameCreateType createType,
        GameType gameType = GameType.Classic
    )
    {
        var verdict = Verdict.Refused;
        var place = _navigationManager.CurrentRoute.Value;
        var games = await Task.WhenAll(opponents.Select(TryCreate));
        if (!_loginManager.IsLoggedIn.Value)
            return [];
        if (Array.Find(games, static game => game is not null) is { } first)
        {
            if (_navigationManager.CurrentRoute.Value == place)
                EnterGame(first, "games_list");
        }
        else
            _dialogManager.SpawnVerdictDialog(verdict);
        return games;

        async Task<GameModel?> TryCreate(HqxId opponent)
        {
            try
            {
                return await CreateWith(opponent, createType, gameType, language: null);
            }
            catch (Exception refusal) when (refusal is CreateGameException or IOException)
            {
                Log<GameUIManager>.Warn(refusal, "No game with {0}", opponent);
                if (verdict == Verdict.Refused)
                    verdict = VerdictOn(opponent, gameType);
                return null;
            }
        }
    }

    /// <summary>The player agrees to a game that only his device has suggested so far.</summary>
    public async Task AcceptSuggestion(GameModel suggestion)
    {
        if (suggestion.Opponent is not { } opponent)
            return;
        // The way to the suggested one is still ending.
        await _coordinator.WhenFree();
        var hasNoRoom = false;
        var game = await Create("game_create", GameType.Classic, opponent.HqxId, async () =>
        {
            try
            {
                return await _gamesManager.CreateStandardGame(
                    opponent.HqxId,
                    GameCreateType.AutostartFriends,
                    GameType.Classic,
                    _gamesManager.LanguageAfter(suggestion.Language, opponent)
                );
            }
            catch (CreateGameException refusal)
            {
                hasNoRoom = refusal.StatusCode == (int)HttpStatusCode.Conflict;
                throw;
            }
        });
        if (game is not null || hasNoRoom)
            _gamesManager.HideGame(suggestion);
    }

    /// <summary>One that runs already, has come late or was asked for by the opponent opens now, and no second one begins.</summary>
    public async Task<GameModel?> StartRematchFlow(
        GameModel previousGame,
        GameCreateType createType,
        GameType? forceGameType = null
    )
    {
        if (previousGame.Opponent is not { } opponent || previousGame.IsPracticeMode)
            return null;
        var gameType = forceGameType ?? ModeOf(previousGame.GameType).FindRematchType(previousGame);
        if (_gamesManager.ActiveGames.FirstOrDefault(IsNext) is { } next)
        {
            // He says yes by that, if he was asked.
            next.HasAcceptedInvite = true;
            LeaveResult(previousGame);
            return await EnterGame(next, "game_rematch", showChat: false) ? next : null;
        }
        return await Create(
            "game_rematch",
            gameType,
            opponent.HqxId,
            () => CreateRematch(previousGame, opponent.HqxId, createType, gameType),
            previousGame
        );

        bool IsNext(GameModel game) => game.GameType == gameType && game.Follows(previousGame);
    }

    public void OnEvent(NewGameCameLateEvent eventData)
    {
        if (_late.TryGetValue(eventData.Wish, out var late))
            late.Come(eventData.Game);
    }

    private async Task<GameModel?> CreateRematch(
        GameModel previousGame,
        HqxId opponent,
        GameCreateType createType,
        GameType gameType
    )
    {
        if (FindGuest(opponent) is { } guest)
            return await guest.CreateGame(createType, PracticePartnersGameContext.Rematch);
        if (FindPartners(opponent) is { } partners)
            return await partners.StartRematchFlow(previousGame, createType, gameType);
        return await _gamesManager.CreateGame(
            new()
            {
                CreateType = GameUtils.GetHqxCreateType(createType, gameType),
                OpponentId = opponent,
                PreviousGameId = previousGame.Id,
                Game = new(
                    new GameDataModel
                    {
                        GameLang = new(_gamesManager.LanguageAfter(previousGame.Language, previousGame.Opponent!)),
                    }
                ),
            },
            new NewGame(opponent, gameType)
        );
    }

    /// <summary>What has come late is what he asks for again, as long as he hasn't been at its board.</summary>
    private GameModel? FindUnseen(HqxId opponent, GameType gameType) =>
        _late.GetValueOrDefault(new(opponent, gameType))
            is { Previous: null, Game: { IsActive: true, Moves: [], TilesAsLeft: null } game }
            ? game
            : null;

    private Verdict VerdictOn(HqxId opponent, GameType gameType) =>
        _gamesManager.IsOnItsWay(opponent, gameType) ? Verdict.Open : Verdict.Refused;

    private Task<GameModel?> CreateWith(
        HqxId opponent,
        GameCreateType createType,
        GameType gameType,
        LocaleCode? language
    ) =>
        FindGuest(opponent) is { } guest ? guest.CreateGame(createType, PracticePartnersGameContext.Manual)
        : FindPartners(opponent) is { } partners
            ? partners.CreateGame(opponent, createType, gameType, language, PracticePartnersGameContext.Manual)
        : _gamesManager.CreateStandardGame(opponent, createType, gameType, language);

    private ICelebrityPartners? FindGuest(HqxId opponentId) =>
        _guests() is { } guests && guests.IsActiveCelebribot(opponentId) ? guests : null;

    private BasePracticePartnersManager? FindPartners(HqxId opponentId) =>
        Array.Find(_partners, partners => partners.IsAvailablePracticePartnerId(opponentId));

    private async Task<GameModel?> Create(
        string source,
        GameType gameType,
        HqxId opponent,
        Func<Task<GameModel?>> create,
        GameModel? previousGame = null
    )
    {
        var wish = new NewGame(opponent, gameType);
        // A second press means the same game, also while the opponent's card is about to come.
        if (IsLeavingForGame && _asked == wish)
            return null;
        await _coordinator.LeaveQuestion(null);
        // The screen on which it was asked for may be on its way out, and the way back from there.
        await _dialogManager.DialogStack.IsStable.WhenValueIsTrueAsync();
        await _navigationManager.WhenNotNavigating;
        // Nothing begins in the name of who comes after him.
        if (!_loginManager.IsLoggedIn.Value)
            return null;
        if (_coordinator.TriggerCreateGame() is not { } wait)
        {
            Log<GameUIManager>.Warn("Attempted to create game while coordinator is busy.");
            return null;
        }
        _asked = wish;
        try
        {
            if (await create() is not { } game)
                return null;
            // Until there is another one, the result stays where the player has tapped.
            if (previousGame is not null)
                LeaveResult(previousGame);
            if (_coordinator.IsAwaited(wait))
                await _coordinator.TriggerEnterGameboard(game, showChat: false);
            else
                Remember(new(wish, previousGame)).Come(game);
            return game;
        }
        // Whoever has gone on finds it in his list.
        catch (Exception e) when (!_coordinator.IsAwaited(wait) && VerdictOn(opponent, gameType) == Verdict.Open)
        {
            Log<GameUIManager>.Warn(e, "No new game from {0} yet, and nobody waits for it", source);
            Remember(new(wish, previousGame));
            return null;
        }
        catch (Exception e)
        {
            _coordinator.TriggerCreationEnded(wait);
            if (
                e is not CreateGameException refusal
                || !ModeOf(gameType).ShowCreateError(refusal, opponent) && !ShowCreateGameError(refusal, opponent)
            )
            {
                Log<GameUIManager>.Error(e, "Unknown error while creating a game from {0}", source);
                if (VerdictOn(opponent, gameType) == Verdict.Open)
                    AwaitLate(Remember(new(wish, previousGame))).DoNotAwait(Log<GameUIManager>.Instance);
                else
                    _dialogManager.SpawnVerdictDialog(Verdict.Refused);
            }
            return null;
        }
        finally
        {
            if (_asked == wish)
                _asked = null;
            _coordinator.TriggerCreationEnded(wait);
        }
    }

    /// <summary>Whoever plays on with the same opponent needn't be told any more how the last game has ended.</summary>
    private void LeaveResult(GameModel previousGame)
    {
        previousGame.HasPlayerSeenGameOver = true;
        _gamesManager.SaveAndNotifyGame(previousGame);
    }

    /// <summary>Who asks for it again means the same game.</summary>
    private LateGame Remember(LateGame late) => _late[late.Wish] = late;

    /// <summary>Whoever has waited for it is led there, as by his last tap: an earlier one may have sent for the game.</summary>
    private async Task AwaitLate(LateGame late)
    {
        var told = _dialogManager.GetStandardDialogDataForProtoId("OnItsWayDialog") with { Deed = late.Wish };
        await Task.WhenAny(late.WhenCome, _dialogManager.SpawnStandardDialog(told).UntilClosed());
        // It closes by itself once the game has been asked for. Whoever was faster goes on with something else.
        if (_gamesManager.IsOnItsWay(late.Wish))
            return;
        var game = await late.WhenCome;
        await Create(
            "late_game",
            late.Wish.Type,
            late.Wish.Opponent,
            () => Task.FromResult<GameModel?>(game),
            late.Previous
        );
    }

    private bool ShowCreateGameError(CreateGameException refusal, HqxId opponent)
    {
        switch ((HttpStatusCode)refusal.StatusCode)
        {
            // A guest has room for everybody while he is here.
            case HttpStatusCode.Conflict when _userManager.GetUser(opponent)?.IsCelebribot == true:
                _dialogManager.SpawnStandardDialog("ErrorDialogGuestLeft");
                return true;
            case HttpStatusCode.Conflict:
                _dialogManager.SpawnStandardDialog("ErrorDialogCreateMaxGamesOpponent");
                return true;
            // Who has blocked the player isn't given away.
            case HttpStatusCode.Forbidden or HttpStatusCode.NotFound:
                _userManager.MarkOutOfReach(opponent);
                _dialogManager.SpawnStandardDialog("ErrorDialogOpponentOutOfReach");
                return true;
            case HttpStatusCode.PreconditionFailed when _loginManager.IsGuestUser:
                GameEventBus.Instance.Dispatch(new GuestAuthSurfaceGameCapDialogEvent());
                return true;
            case HttpStatusCode.PreconditionFailed:
                _dialogManager.SpawnStandardDialog("ErrorDialogCreateMaxGamesYou");
                return true;
            default:
                return false;
        }
    }
}
