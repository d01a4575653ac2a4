using Brisko.Core.QLogger;
using Brisko.Plenk.Services.Common;
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Common.Identifiers;
using Lexaloo.Common.Localisation;
using Lexaloo.Common.Observables;
using Lexaloo.Common.Tasks;
using Lexaloo.Common.Time;
using Lexaloo.Simulation;
using Lexaloo.Wire;

namespace Lexaloo.Game;

// How games begin, and what the player tells the back end of them besides moves.
public sealed partial class GamesManager : IDeepLinkHelper
{
    /// <summary>Throws a <see cref="CreateGameException"/> when the back end refuses.</summary>
    /// <param name="wish">Of the player, who gets the game even if the answer is lost.</param>
    /// <returns>None when the answer named no game, or the player has logged out meanwhile.</returns>
    public async Task<GameModel?> CreateGame(CreateGameParams game, NewGame? wish = null)
    {
        game.RandomSeed ??= _chance.Next();
        game.TimestampMS ??= TimeUtils.ServerUnixMS();
        using var records = _users.AwaitRecords();
        var answer = await _service.CreateGame(game, wish);
        if (ServiceClientUtils.IsLoggedOutResult(answer))
            return null;
        if (answer.IsSuccessful && answer.ResponseValue is { } created)
            return HandleCreateGameSuccess(created, isWished: wish is not null);
        if (answer.Response is not { } response)
            throw new IOException($"No answer to a new game: {answer.ErrorInfo}");

        var refusal = ServiceClientUtils.ReadRefusal<CreateGameExceptionResponse>(response);
        if (refusal?.ErrorCode is not null)
            Log<GamesManager>.Warn("Failed to create vadev ideve game {0} {1}", response.Status, response.Text);
        else
            Log<GamesManager>.Error("Failed to create game {0} {1}", response.Status, response.Text);
        throw new CreateGameException(response, refusal?.Reason, refusal?.ErrorCode);
    }

    /// <inheritdoc cref="CreateGame"/>
    /// <param name="language">None for what both play, or else what the opponent does.</param>
    public Task<GameModel?> CreateStandardGame(
        HqxId opponentId,
        GameCreateType? createType,
        GameType gameType,
        LocaleCode? language = null
    ) =>
        CreateGame(
            new()
            {
                CreateType = GameUtils.GetHqxCreateType(createType, gameType),
                OpponentId = opponentId,
                Game = new(new() { GameLang = new(StandardLanguage(language, _users.GetUser(opponentId))) }),
            },
            new NewGame(opponentId, gameType)
        );

    /// <summary>Nobody knows yet whether it has begun. It comes by itself.</summary>
    public bool IsOnItsWay(HqxId opponent, GameType gameType) => IsOnItsWay(new NewGame(opponent, gameType));

    /// <inheritdoc cref="IsOnItsWay(HqxId, GameType)"/>
    public bool IsOnItsWay(NewGame wish) => _outbox.IsOpen(wish);

    /// <param name="opponent">None for one who plays any language.</param>
    public LocaleCode StandardLanguage(LocaleCode? language, UserModel? opponent = null) =>
        language
        ?? (opponent is null ? null : _users.CurrentUser?.FindLanguageWith(opponent))
        ?? _users.CurrentUser?.DefaultLocale()
        ?? LocaleCode.EN;

    /// <summary>The next game is in the language of the last one, unless the player has switched that off since.</summary>
    public LocaleCode LanguageAfter(LocaleCode last, UserModel? opponent) =>
        StandardLanguage(_users.CurrentUser?.Plays(last) == true ? last : null, opponent);

    /// <summary>Starts a game that the back end never hears of.</summary>
    public GameModel CreateLocalGame(
        UserModel opponent,
        GameCreateType? createType,
        GameType gameType,
        LocaleCode? language = null
    )
    {
        var player = _users.CurrentUser ?? throw new InvalidOperationException("Nobody is there to play");
        var game = new GameModel { Flavor = _flavor };
        game.UpdateForLocalGame(
            GameUtils.GetHqxCreateType(createType, gameType),
            NextFreeLocalGameId,
            player,
            opponent,
            new() { GameLang = new(StandardLanguage(language, opponent)) },
            TimeUtils.ServerUnix(),
            _chance.Next()
        );
        CacheLocalGame(game);
        return game;
    }

    /// <returns>Whether the game is stored now.</returns>
    public bool CacheLocalGame(GameModel game)
    {
        if (!game.IsLocalGame() || GetGame(game.Id!.Value) is { } other && other != game)
            return false;
        AddGame(game.Id!.Value, game);
        SaveAndNotifyGame(game);
        return true;
    }

    /// <summary>Tells the back end how the game has changed, and takes over what it makes of that.</summary>
    /// <param name="gameData">None for the game's own.</param>
    /// <param name="checkForResponseValue">Whether an answer without the game is a failure.</param>
    /// <param name="offer">What the player has answered by it.</param>
    public async Task<Verdict> UpdateGameData(
        GameModel game,
        GameDataModel? gameData = null,
        bool checkForResponseValue = false,
        MoveOfferAnswer? offer = null
    )
    {
        if (game.Id is not { } id || game.IsLocalGame())
            return Verdict.Refused;
        using var call = _calls.GetTaskSlot();
        await call.WhenReady();
        using var records = _users.AwaitRecords();
        var answer = await _service.UpdateGame(id, gameData ?? game.GameData, offer);
        if (!answer.IsSuccessful)
        {
            Log<GamesManager>.Error("Error received while updating game {0}", answer.ErrorInfo);
            return answer.Verdict;
        }
        if (answer.ResponseValue is { } updated)
            MergeGameResponse(updated);
        else if (checkForResponseValue)
            return Verdict.Refused;
        SaveAndNotifyGame(game);
        return Verdict.Taken;
    }

    /// <summary>The player has no moves left, and buys another one.</summary>
    /// <param name="bought">The game as it goes on with it.</param>
    public Task<Verdict> AcceptMoveOffer(GameModel game, GameDataModel bought) =>
        UpdateGameData(game, bought, checkForResponseValue: true, game.AnswerOffer(isAccepted: true));

    /// <summary>The player has no moves left, and ends the game.</summary>
    public Task<Verdict> RejectMoveOffer(GameModel game) =>
        UpdateGameData(game, game.CreateGameDataForRejectedDesperateBuy(), offer: game.AnswerOffer(isAccepted: false));

    /// <summary>Reminds the opponent that it's their turn.</summary>
    /// <returns>If it was refused, the player can do it again.</returns>
    public async Task<Verdict> NudgeGame(long gameId)
    {
        var before = GetGame(gameId)?.GameData.NudgedTimestamp;
        // The nudge shows at once; the back end does the counting.
        UpdateGameWithNudgeTimeStamp(gameId, GetGame(gameId)?.GameData.NudgeCount ?? 1, TimeUtils.ServerUnix());
        var answer = await _service.NudgeGame(gameId);
        if (answer.Verdict == Verdict.Open)
            return Verdict.Open;
        if (answer.ResponseValue?.Game is { ClientDataStorage: { } nudge } nudged)
        {
            UpdateGameWithNudgeTimeStamp(nudged.Id, nudge.NudgeCount, nudge.NudgeTimeStamp);
            return Verdict.Taken;
        }
        Log<GamesManager>.Warn("Error Nudging game {0}", answer.ErrorInfo);
        // The other may just have played or be gone, or the game may rest.
        await FetchGames(GamePollSubType.GameListNav, forceRefresh: true);
        if (GetGame(gameId) is { } game)
        {
            game.GameData.NudgedTimestamp = before;
            SaveAndNotifyGame(game);
        }
        return Verdict.Refused;
    }

    public Task PrepareForDeepLinkExecution(DeepLinkParameters parameters) =>
        parameters.LxUserAuthenticationNotRequired == false
            ? HasFetchedGamesSinceColdLaunch.WhenValueIsTrueAsync()
            : Task.CompletedTask;

    private long NextFreeLocalGameId
    {
        get
        {
            var id = -1L;
            while (Model.AllGames.ContainsKey(id))
                id--;
            return id;
        }
    }

    private GameModel? HandleCreateGameSuccess(GameResponse response, bool isWished)
    {
        var strangers = response
            .Users?.Where(user => _users.GetUser(user.Id) is null)
            .Select(user => user.Id)
            .ToHashSet();
        if (MergeGameResponse(response) is not { } game)
            return null;
        if (isWished)
            Agree(game);
        SaveAndNotifyGame(game);
        if (strangers is { Count: > 0 })
            _users
                .FetchUsersAndProfilesByHqxIds(UserGroup.CurrentOpponents, strangers)
                .DoNotAwait(Log<GamesManager>.Instance);
        return game;
    }

    /// <summary>The answer may be as old as the wish, so the game comes with those that are fetched just now.</summary>
    private async Task TellOfLateGame(NewGame wish, long id)
    {
        await _lateFetch.WhenAnswered;
        if (GetGame(id) is not { } game)
            return;
        Agree(game);
        SaveAndNotifyGame(game);
        GameEventBus.Instance.Dispatch(new NewGameCameLateEvent(wish, game));
    }

    /// <summary>The other may have asked first: then it is his game, and the player has just said yes to it.</summary>
    private static void Agree(GameModel wished) => wished.HasAcceptedInvite |= !wished.IsCreatedByLocalPlayer;

    /// <summary>The later of two nudges counts.</summary>
    private void UpdateGameWithNudgeTimeStamp(long gameId, int nudgeCount, long nudgedTimestamp)
    {
        if (GetGame(gameId) is not { } game)
        {
            Log<GamesManager>.Error("Error Nudging game. Game not found");
            return;
        }
        game.GameData.NudgeCount = nudgeCount;
        game.GameData.NudgedTimestamp = Math.Max(game.GameData.NudgedTimestamp ?? 0, nudgedTimestamp);
        SaveAndNotifyGame(game);
    }
}
