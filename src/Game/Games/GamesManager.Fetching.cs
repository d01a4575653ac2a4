using Brisko.Core.QLogger;
using Lexaloo.App;
using Lexaloo.Common.CrashReports;
using Lexaloo.Common.Enumerations;
using Lexaloo.Common.Events;
using Lexaloo.Common.Tasks;
using Lexaloo.Simulation.Moves;
using Lexaloo.Wire;

namespace Lexaloo.Game;

// What comes from the back end.
public sealed partial class GamesManager
{
    private const int MaxCompletedPracticeGames = 5;

    private GamePollType PollType =>
        HasFetchedGamesSinceColdLaunch.Value ? GamePollType.Poll
        : Model.HasFetchedGamesSinceInstall ? GamePollType.Load
        : GamePollType.EmptyDb;

    /// <summary>Opponents, friends, and who is in the player's club.</summary>
    private string UserIdsOfPresenceInterest =>
        string.Join(
            ',',
            GetOpponents(game => !game.IsHiddenByUser)
                .Concat(_users.Friends)
                .Concat(_users.ClubMates)
                .Select(user => user.HqxId)
                .Distinct()
        );

    /// <summary>For the start. Nobody polls before it has succeeded, so a failure is made good.</summary>
    public Task FetchGamesAtLaunch() => _firstFetch.Begin();

    private async Task<bool> FetchFirstGames()
    {
        await FetchGames(GamePollSubType.ColdLaunch);
        return HasFetchedGamesSinceColdLaunch.Value;
    }

    /// <summary>One that the player has wished for has begun.</summary>
    private async Task<bool> FetchLateGame() =>
        (await TryFetchGames(GamePollSubType.OnlineStatusChange, forceRefresh: true)).IsAnswered;

    /// <param name="forceRefresh">Also when they were fetched a moment ago.</param>
    /// <returns>None when nothing new has come.</returns>
    public async Task<FetchGamesResponse?> FetchGames(GamePollSubType reason, bool forceRefresh = false) =>
        (await TryFetchGames(reason, forceRefresh)).News;

    private async Task<(bool IsAnswered, FetchGamesResponse? News)> TryFetchGames(
        GamePollSubType reason,
        bool forceRefresh
    )
    {
        using var call = _calls.GetTaskSlot();
        await call.WhenReady();
        if (!_login.IsLoggedIn.Value)
        {
            Log<GamesManager>.Warn("A valid logged in user is required to fetch games");
            return (false, null);
        }
        // Games and moves that are made while the answer is on its way aren't in it.
        var known = Model.AllGames.ToDictionary(static one => one.Key, static one => one.Value.LastMove?.Id);
        using var records = _users.AwaitRecords();
        var answer = await _service.FetchGames(
            new FetchGamesParams(
                PollType,
                reason,
                Model.HighestMoveId,
                UserIdsOfPresenceInterest,
                GetMinimizeDataVersion(),
                _config.CurrentConfiguration.FetchGamesNoInventoryPollSubType.Contains(reason.GetEnumStringValue())
            ),
            forceRefresh,
            forceRefresh ? reason.GetEnumStringValue() : null
        );
        if (!answer.IsSuccessful)
        {
            Log<GamesManager>.Error("Error received while fetching games {0}", answer.ErrorInfo);
            return (false, null);
        }
        // The line works again.
        SendNow().DoNotAwait(Log<GamesManager>.Instance);
        if (answer.ResponseValue is not { } games)
        {
            UpdateCurrentUserType();
            HasFetchedGamesSinceColdLaunch.Value = true;
            return (true, null);
        }
        var moved = AllGames
            .Where(game => known.GetValueOrDefault(game.Id!.Value) != game.LastMove?.Id)
            .Select(static game => game.Id!.Value)
            .ToHashSet();
        HandleGameFetchSuccess(games, known.Keys);
        EnsureGamesIntegrity(games, moved).DoNotAwait(Log<GamesManager>.Instance);
        return (true, games);
    }

    public void OnEvent(GameMessageReceivedHubletEvent eventData)
    {
        if (eventData.Message is { GameEvent: HubletHqxGameMessageResponse.MoveAddEvent, Data.Move: { } move })
            HandleAddMove(move);
        else if (eventData.Message.GameEvent == HubletHqxGameMessageResponse.GameAddEvent)
            GameEventBus.Instance.Dispatch(new UpdateGamesOnPushNotificationReceivedEvent());
    }

    internal GameModel? MergeGameResponse(GameResponse? response)
    {
        if (response?.Id is not (> 0 and var id))
        {
            CrashReporter.LeaveBreadcrumb("null game id");
            return null;
        }
        // Whoever hears of the players may ask for their games, and must not meet one without players.
        var players = _users.MergeUserResponses(response.Users, UserGroup.CurrentOpponents);
        if (!Model.AllGames.TryGetValue(id, out var game))
            AddGame(
                id,
                game = new GameModel { Flavor = _flavor, HasAcceptedInvite = Model.AcceptedPausedGames.Remove(id) }
            );
        if (response.Users is { } users)
        {
            var tiles = TilesIn(game);
            game.Users.Clear();
            game.Users.AddRange(players);
            foreach (var user in users.Where(user => !string.IsNullOrEmpty(user.CustomTilesetIdForGame)))
                if (user.Id != _users.CurrentUserId)
                    game.OpponentTileset = user.CustomTilesetIdForGame;
                // What is on its way counts more.
                else if (_outbox.GetOpen<WornTileStyle>().All(wish => wish.Game != id))
                    game.LocalPlayerTileset = user.CustomTilesetIdForGame;
            if (tiles != TilesIn(game))
                GameEventBus.Instance.Dispatch(TileStyleChangedEvent.Instance);
        }
        Update(game, () => game.UpdateFromResponse(response));
        SaveGame(game);
        return game;
    }

    /// <summary>
    /// Another device of the player may have been faster, or the game has ended. Then his word here doesn't count, and he is
    /// told.
    /// </summary>
    private static void Update(GameModel game, Action update)
    {
        var (waiting, isMissed) = (game.GetNextPendingMove(), game.HasPendingActionsOfPlayer());
        update();
        if (
            waiting is not null
            && !(game.IsGameOver && waiting.IsGameEndingMove())
            && game.Moves.ElementAtOrDefault(waiting.MoveIndex) is { Id: > 0 } taken
            && !MoveAnswer.Counts(waiting, taken)
        )
        {
            game.DropUnsentMoves();
            game.HasPlayerSeenGameOver &= game.IsGameOver;
            if (isMissed || !game.IsGameOver)
                GameEventBus.Instance.Dispatch(
                    new GameBecameOutOfSyncEvent("Moved elsewhere", game.Id!.Value, WasOver: game.IsGameOver)
                );
        }
    }

    private static (string?, string?, string?) TilesIn(GameModel game) =>
        (game.LocalPlayerTileset, game.OpponentTileset, game.Opponent?.CustomTilesetId);

    /// <summary>A game that can't be read doesn't keep the others from coming.</summary>
    private GameModel? TryMerge(GameResponse? game)
    {
        var isNew = game?.Id is { } id && !Model.AllGames.ContainsKey(id);
        try
        {
            return MergeGameResponse(game);
        }
        catch (Exception e)
        {
            Log<GamesManager>.Error(e, "Game {0} can't be read, and is left out", game?.Id);
            if (isNew)
                RemoveGame(game!.Id!.Value);
            return null;
        }
    }

    private void HandleGameFetchSuccess(FetchGamesResponse response, IEnumerable<long> known)
    {
        GameEventBus.Instance.Dispatch(new GamesFetchedEvent(response));
        foreach (var game in response.Games ?? [])
            TryMerge(game);
        UpdateHighestMoveId(response.Games ?? []);
        if (response.User is { } player)
        {
            _users.UpdateCurrentUserFromGamesResponse(player);
            if (player.ServerGameIds is { } ids)
                Prune(known.Except(ids), player.RestingServerGameIds ?? []);
        }
        PruneLocalGames();

        var opponents = GetOpponents().Select(user => user.HqxId).ToHashSet();
        _users.PruneGroup(UserGroup.CurrentOpponents, opponents);
        _users
            .FetchUsersAndProfilesByHqxIds(UserGroup.CurrentOpponents, opponents)
            .DoNotAwait(Log<GamesManager>.Instance);

        // Whoever waits for the games may ask at once what kind of player it is.
        UpdateCurrentUserType();
        HasFetchedGamesSinceColdLaunch.Value = Model.HasFetchedGamesSinceInstall = true;
        Save();
        NotifyGamesChanged([.. AllGames]);
    }

    /// <summary>A move that the back end tells as soon as it was played.</summary>
    private void HandleAddMove(MoveData move)
    {
        if (GetGame(move.GameId) is not { } game)
            return;
        var known = game.Moves.ElementAtOrDefault(move.MoveIndex);
        if (move.Id > 0 && known?.Id == move.Id)
            return;
        if (game.CanAdd(move) && (known is null || known.IsPending()))
        {
            Update(game, () => game.AddMove(move));
            game.CountServerMoves(game.ServerMovesCount);
            SaveAndNotifyGame(game);
        }
        else if (!game.IsSoloSeries && !game.IsLegendaryLadder)
            MarkGameOutOfSync(game, GameOOSStatus.MissingMoves);
    }

    private void UpdateHighestMoveId(List<GameResponse> games)
    {
        foreach (var move in games.SelectMany(game => game?.Moves ?? []))
            if (move?.Id > Model.HighestMoveId && MoveExtensions.IsValidServerMoveId(move.Id))
                Model.HighestMoveId = move.Id;
    }

    private void Prune(IEnumerable<long> goneIds, List<long> pausedIds)
    {
        foreach (var id in goneIds.Where(id => id > 0))
        {
            var game = GetGame(id);
            if (game is not null && pausedIds.Contains(id) && MustNotNotice(game))
                continue;
            RemoveGame(id);
            // Nobody is led away from the result of a finished game.
            if (game is null || game.IsGameOver && !game.HasPendingActionsOfPlayer())
                continue;
            game.Absence = pausedIds.Contains(id) ? GameAbsence.Paused : GameAbsence.Over;
            if (game is { Absence: GameAbsence.Paused, HasAcceptedInvite: true })
                Model.AcceptedPausedGames.Add(id);
            GameEventBus.Instance.Dispatch(new GameGoneEvent(game, IsMissed: game.HasPendingActionsOfPlayer()));
        }
    }

    /// <summary>
    /// Whom his opponent has blocked learns nothing of it where he is. The game goes once he has left its board, and if he
    /// has moved there, he is told then.
    /// </summary>
    private bool MustNotNotice(GameModel game) =>
        game is { IsAtBoard: true, Opponent: { } opponent }
        && _users.CurrentUser?.BlockedByUsers.Contains(opponent.HqxId) == true;

    private void PruneLocalGames()
    {
        var finished = AllGames.Where(game => game.IsLocalGame() && game.IsGameOver).ToList();
        finished.Sort(GameModelComparers.CompareLastGameActionTime);
        foreach (var game in finished.Skip(MaxCompletedPracticeGames))
            RemoveGame(game.Id!.Value);
    }

    private int? GetMinimizeDataVersion() =>
        _experiments?.GetOptimization(ExvoOptimizations.PerformanceImprovements) is { } experiment
            ? experiment.TryGetVariable("minimize_data_version", out int version)
                ? version
                : 1
            : null;
}
