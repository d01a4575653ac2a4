/*
 * Builds the sections of the list from the current games and features. A change calls Outdate,
 * which marks the list and sends one notice after a yield; the rebuild itself waits until Sections
 * is read. UpdateSections assigns each game to a section or leaves it out, lets MakeSection sort
 * and fold, drops empty sections and counts the rows below each heading. Folds, the moves that
 * opened them and the ids of tracked hidden games outlive a rebuild and are cleared at logout.
 */
using Lexaloo.Common.Enumerations;
using Lexaloo.Common.Time;
using Lexaloo.Simulation;

namespace Lexaloo.Home;

// Which games stand in the list, and where.
public sealed partial class GamesListManager
{
    /// <summary>
    /// Finished games beyond this number go to CompletedGames, even when they are news.
    /// </summary>
    private const int MaxResultsGames = 10;

    /// <summary>
    /// Used as the buckets for games, as the order when offline or when none is configured, and as
    /// types that have a heading. A type added here needs an entry in MakeOrders too, or
    /// MakeSection throws on the missing key.
    /// </summary>
    private static readonly GamesListSectionType[] GameSections =
    [
        GamesListSectionType.YourTurn,
        GamesListSectionType.Results,
        GamesListSectionType.TheirTurn,
        GamesListSectionType.CompletedGames,
    ];

    /// <summary>What waits for the player beside his games. It stands below their heading.</summary>
    private static readonly GamesListSectionType[] OtherTurns =
    [
        GamesListSectionType.LegendaryLadderCreateYourTurn,
        GamesListSectionType.FlashSoloChallengeCreateYourTurn,
        GamesListSectionType.SoloChallengeCreateYourTurn,
        GamesListSectionType.MatchOfTheDay,
    ];

    /// <summary>What counts first, then what counts between equals.</summary>
    private readonly Dictionary<GamesListSectionType, Comparison<GameModel>[]> _orders;

    /// <summary>Whether a section is open outlives its model, which each change of the list makes anew.</summary>
    private readonly Dictionary<GamesListSectionType, CollapsibleModel> _folds = [];

    /// <summary>Moves of people that have opened the fold. Who closes it again has seen them.</summary>
    private readonly HashSet<(long? Game, int Moves)> _unfoldedMoves = [];

    /// <summary>Those whose absence was counted already.</summary>
    private readonly HashSet<long> _trackedAsHidden = [];

    /// <summary>Without a connection only games that need none are shown, and no features.</summary>
    private IEnumerable<GamesListSectionType> Ordering
    {
        get
        {
            if (!_isOnline.Value)
                return GameSections;
            // Replacing the event carousel can produce a type twice, so Distinct comes after it
            // and keeps the first place. With the carousel off, EventCarousel, YourTurn,
            // FeatureCarousel becomes FeatureCarousel, YourTurn.
            var types = (_layout.GameListOrderingEnabled ? _layout.GameListDefaultOrdering : FirstOrdering)
                .Select(type =>
                    type == GamesListSectionType.EventCarousel && !_layout.EventCarouselEnabled
                        ? GamesListSectionType.FeatureCarousel
                        : type
                )
                .Distinct()
                .ToList();
            // An empty configuration would leave the player without a list, so the plain game
            // sections step in.
            return types.Count > 0 ? types : GameSections;
        }
    }

    /// <summary>
    /// A missing experiment or variable gives an empty order, which Ordering replaces. Names that
    /// come out as None are dropped.
    /// </summary>
    private IEnumerable<GamesListSectionType> FirstOrdering =>
        (
            _experiments
                .GetOptimization(ExvoOptimizations.GameListOrdering)
                ?.GetJSONVariable<string[]>("default_ordering")
            ?? []
        )
            .Select(static name => name.StringEnumOrDefault<GamesListSectionType>())
            .Where(static type => type != GamesListSectionType.None);

    /// <summary>At a start much becomes known within a frame. The list is put together when somebody asks for it.</summary>
    private void Outdate()
    {
        // Set at once, so whoever reads Sections before the notice goes out already gets a fresh
        // list.
        IsOutdated = true;
        if (!_isToBeTold)
            TellAfterFrame().DoNotAwait(Log<GamesListManager>.Instance);
    }

    private async Task TellAfterFrame()
    {
        // Set before the first await, while Outdate is still running, so that further changes
        // don't schedule another notice.
        _isToBeTold = true;
        await Task.Yield();
        // Cleared before the dispatch, so a change caused by a subscriber gets a notice of its
        // own.
        _isToBeTold = false;
        // Checked after the yield, because the user may have logged out in between.
        if (_users.HasCurrentUser.Value)
            GameEventBus.Instance.Dispatch(GamesListSectionsUpdatedEvent.Instance);
    }

    private void UpdateSections()
    {
        // Leaves IsOutdated set, so the list is built on the first read after a login.
        if (!_users.HasCurrentUser.Value)
            return;
        // Cleared before the work, so that a change reported during the rebuild marks the list as
        // outdated again instead of being lost.
        IsOutdated = false;
        var games = GameSections.ToDictionary(type => type, _ => new List<GameModel>());
        var count = 0;
        foreach (var game in _games.Games)
        {
            count++;
            // Passes the number of results found so far, so the limit applies in the order of the
            // games collection, before any sorting.
            if (FindSection(game, games[GamesListSectionType.Results].Count) is { } type)
                games[type].Add(game);
        }
        GameListTaxonomy.TrackGamesPreFilter(count);

        // When true, the features in OtherTurns keep only games in which the player has moved;
        // other features stay whole.
        var hasChosenToday = _games.Games.Any(IsChosenToday);
        // Asking one may make another.
        var features = _features()
            .ToList()
            .ToLookup(
                feature => feature.SectionType,
                feature =>
                    hasChosenToday && OtherTurns.Contains(feature.SectionType)
                        ? [.. feature.Items.Where(IsPlayed)]
                        : feature.Items
            );
        // Other modes' turns stand below that heading, also without a game.
        var needsTurns =
            games.Values.Any(static found => found.Count > 0)
            && OtherTurns.Any(type => features[type].Any(static items => items.Count > 0));
        // Only types named in Ordering get a section. Empty ones are dropped, except YourTurn when
        // needsTurns is set: its heading has to stand above the turns of other modes.
        GamesListSectionModel[] sections =
        [
            .. Ordering
                .Select(type => MakeSection(type, games, features))
                .Where(section => section.Count() > 0 || needsTurns && section.Type == GamesListSectionType.YourTurn),
        ];
        var rows = 0;
        // Runs from the bottom up, so that a heading finds the rows below it already counted. With
        // YourTurn 3, MatchOfTheDay 1 and TheirTurn 4, TheirTurn takes 4 and resets the sum,
        // MatchOfTheDay adds 1, and YourTurn ends with 1 + 3 = 4.
        for (var i = sections.Length - 1; i >= 0; i--)
        {
            // The last section has none after it and gets None.
            sections[i].NextSectionType = sections.ElementAtOrDefault(i + 1)?.Type ?? GamesListSectionType.None;
            var hasHeading = HasHeading(sections[i].Type);
            // Sections without a heading that aren't in OtherTurns, such as carousels, add nothing
            // to the count above them.
            if (hasHeading || OtherTurns.Contains(sections[i].Type))
                rows += sections[i].Count();
            if (!hasHeading)
                continue;
            sections[i].RowsBelowHeading = rows;
            rows = 0;
        }
        _sections = sections;
    }

    /// <summary>Who has just chosen his first opponents finds them alone, and on that day nothing that he hasn't begun.</summary>
    private static bool IsChosenToday(GameModel game) =>
        game.CreateType == nameof(GameCreateType.NuxStartGameDialog)
        && TimeUtils.IsToday(TimeUtils.Epoch.AddSeconds(game.CreatedAtTimestamp));

    /// <summary>
    /// An item that isn't a game fails the pattern as well.
    /// </summary>
    private static bool IsPlayed(object item) => item is GameModel { MoveCountByLocalUser: > 0 };

    private static bool HasHeading(GamesListSectionType type) =>
        type is GamesListSectionType.Discover or GamesListSectionType.GameMode || GameSections.Contains(type);

    /// <summary>
    /// MakeSection reads each array from left to right, and a comparison counts only if those
    /// before it gave 0. So moving an entry changes the order of the list.
    /// </summary>
    private static Dictionary<GamesListSectionType, Comparison<GameModel>[]> MakeOrders(
        Comparison<GameModel> byChat,
        Comparison<GameModel> byMatchOfTheDay
    ) =>
        new()
        {
            [GamesListSectionType.Results] =
            [
                GameModelComparers.ComparePeopleFirst,
                GameModelComparers.CompareGameResults,
                GameModelComparers.CompareLastGameActionTime,
            ],
            [GamesListSectionType.YourTurn] =
            [
                GameModelComparers.ComparePeopleFirst,
                byMatchOfTheDay,
                GameModelComparers.CompareSoloSeriesLast,
                byChat,
                GameModelComparers.CompareMoveExpirationTime,
            ],
            [GamesListSectionType.TheirTurn] =
            [
                GameModelComparers.ComparePeopleFirst,
                GameModelComparers.CompareSoloSeriesLast,
                byChat,
                GameModelComparers.CompareLastGameActionTime,
            ],
            [GamesListSectionType.CompletedGames] =
            [
                GameModelComparers.ComparePeopleFirst,
                byChat,
                GameModelComparers.CompareLastGameActionTime,
            ],
        };

    private GamesListSectionModel MakeSection(
        GamesListSectionType type,
        Dictionary<GamesListSectionType, List<GameModel>> games,
        ILookup<GamesListSectionType, IReadOnlyList<object>> features
    )
    {
        // A type without a bucket is a feature. The lookup gives an empty sequence for a type
        // nobody provides, which makes an empty section that UpdateSections then drops.
        if (!games.TryGetValue(type, out var found))
            return new GamesListFeatureSectionModel(type, [.. features[type].SelectMany(items => items)]);
        var orders = _orders[type];
        // The first result other than 0 decides: 0, 0, -1 puts a before b. If all are 0 the games
        // are equal, and as List.Sort isn't stable, their order may differ between rebuilds.
        found.Sort((a, b) => orders.Select(order => order(a, b)).FirstOrDefault(result => result != 0));
        // Comes after the sort, which would undo it, and before ShowPeople, which needs the final
        // positions.
        if (type == GamesListSectionType.YourTurn)
            found = _favorites.Apply(found);
        var fold = FindFold(type, found.Count);
        if (fold is not null && type == GamesListSectionType.YourTurn)
            ShowPeople(fold, found);
        return new GamesListGamesSectionModel(type, found, fold);
    }

    /// <summary>Nobody who waits for the player is hidden behind programs.</summary>
    private void ShowPeople(CollapsibleModel fold, List<GameModel> games)
    {
        // Finds games against people beyond the fold, provided that a bot stands among the visible
        // ones. With a count of 2 and the order bot, person, person, the third game qualifies;
        // with three people none does.
        var moves = games
            .Skip(fold.CollapsedStateCellCount)
            .Where(game =>
                game.Opponent is { IsBot: false }
                && games.Take(fold.CollapsedStateCellCount).Any(static shown => shown.Opponent is { IsBot: true })
            )
            .Select(static game => (game.Id, game.Moves.Count))
            .ToList();
        // Only a pair of game and move count not seen before opens the fold. If the player closes
        // it, it stays closed until such a game has another number of moves or a new one joins.
        if (moves.Exists(move => !_unfoldedMoves.Contains(move)))
            fold.State = CollapsibleSectionState.Expanded;
        _unfoldedMoves.UnionWith(moves);
    }

    /// <returns>None for a section that shows all its games.</returns>
    private CollapsibleModel? FindFold(GamesListSectionType type, int games)
    {
        // The first case catches the switched-off setting for each type; -1 means no fold.
        // CompletedGames falls to the last case.
        var count = type switch
        {
            _ when !_layout.TurnCollapseEnabled => -1,
            GamesListSectionType.YourTurn => _layout.YourTurnCollapseCount,
            GamesListSectionType.TheirTurn => _layout.TheirTurnCollapseCount,
            GamesListSectionType.Results => _layout.ResultsCollapseCount,
            _ => _layout.CompletedGamesCollapseCount,
        };
        // The button takes as much room as the one game that it would hide.
        if (count < 0 || games == count + 1)
            return null;
        // The known model is kept while its count is the same, so its open state lasts. If the
        // configured count changes, a new model takes over the old state.
        var known = _folds.GetValueOrDefault(type);
        return known?.CollapsedStateCellCount == count
            ? known
            : _folds[type] = new(count, known?.State ?? CollapsibleSectionState.Collapsed);
    }

    /// <returns>None for a game that isn't shown.</returns>
    private GamesListSectionType? FindSection(GameModel game, int results)
    {
        // A game whose data throws is logged and left out, so the others still get listed.
        try
        {
            if (FindReasonToHide(game) is { } reason)
            {
                TrackGameHiddenOnce(reason, game);
                return null;
            }
            // Others come to the list with their features.
            if (game.GameType is not (GameType.Classic or GameType.FastPlay or GameType.VadevIdeve))
                return null;
            // The first matching case wins, so a game that waits for the buying decision is in
            // YourTurn even if it is over. With 10 results already found, 10 < 10 is false and
            // further news goes to CompletedGames.
            return game.IsWaitingForDesperateBuyDecision ? GamesListSectionType.YourTurn
                : game.IsGameOver
                    ? IsNews(game) && results < MaxResultsGames ? GamesListSectionType.Results
                        : GamesListSectionType.CompletedGames
                : game.IsLocalPlayersTurn ? GamesListSectionType.YourTurn
                : GamesListSectionType.TheirTurn;
        }
        catch (Exception e)
        {
            Log<GamesListManager>.Error(e, "Game {0} can't be listed", game.Id);
            return null;
        }
    }

    /// <summary>Whether the game ended today, and the player doesn't know it yet.</summary>
    private bool IsNews(GameModel game) =>
        !game.HasPlayerSeenGameOver
        && !(_layout.IsEnabled && GameListUIUtils.GetGameOverType(game) == GameOverType.TheyDeclined)
        && !game.IsDeclinedByLocalPlayer
        && game.GetTimeSinceLastActionInSeconds() < TimeUtils.DayInSeconds;

    /// <summary>
    /// The first reason found is returned and tracked, so the order of the checks decides what is
    /// reported. Null means that the game may be shown.
    /// </summary>
    private string? FindReasonToHide(GameModel game)
    {
        if (!game.HasValidUsers)
            return "invalid_users";
        if (game.IsHiddenByUser)
            return "user_hidden";
        // Whoever hasn't moved in it never had it.
        if (game is { LastMove.IsAutoDecline: true } and ({ IsLastMoveByLocalPlayer: true } or { Moves.Count: 1 }))
            return "never_played";
        if (game.IsMatchMakingInProgress)
            return "matchmaking_in_progress";
        if (game.IsLightningRound)
            return "unsupported_game_type";
        if (game.IsOutOfSync)
            return "out_of_sync";
        if (!_games.IsGameSupported(game))
            return "unsupported_game_version";
        if (!_isOnline.Value && !game.IsPracticeMode)
            return "OfflineGamesListGameListFilterProvider";
        if (_games.FindFilter(game) is { } refusing)
            return refusing.GetType().Name;
        return game.IsYetToCome ? "no_moves" : null;
    }

    private void TrackGameHiddenOnce(string reason, GameModel game)
    {
        // Add returns false for a known id, so a game is reported once, with its first reason,
        // until logout clears the set. A game without an id isn't tracked.
        if (game.Id is { } id && _trackedAsHidden.Add(id))
            GameListTaxonomy.TrackGameHidden(reason, id);
    }
}
