/*
 * Chooses the after-turn cards and fills the shared list _cells with them. BuildCellData walks the
 * configured priority, asks each kind whether it should show, and lets it fill the places that its
 * section has left. Places still free up to the total then go to suggested opponents, before the
 * cards are sorted for display and numbered. Kinds come from MakeKinds or from features; the one
 * for new opponents is made afresh, because it depends on who already has a card.
 */
using Lexaloo.Board;

namespace Lexaloo.Home;

// The cards: which there are, and what they say.
public sealed partial class AfterTurnUIManager
{
    /// <summary>Where the next suggestion comes from, so that each time others are suggested.</summary>
    private int _currentDiscoverIndex;

    /// <summary>
    /// The game open on the board is left out, as the player is there already. Requiring an Id here
    /// is what lets later steps read Id!.Value.
    /// </summary>
    private IEnumerable<GameModel> YourTurnGames
    {
        get
        {
            var games = _list
                .GetGamesInSection(GamesListSectionType.YourTurn)
                .Where(game =>
                    game is { Id: not null, IsSoloSeries: false, IsLegendaryLadder: false, IsPracticeMode: false }
                    && game != _board.GameSimulation?.Game
                );
            // Games without a running streak get long.MaxValue as deadline and so come last; the
            // sort is stable and keeps them in list order.
            return Config.SortsByStreakExpiration ? games.OrderBy(GetStreakDeadline) : games;
        }
    }

    private IEnumerable<GameModel> FinishedGames =>
        _list
            .GetGamesInSection(GamesListSectionType.CompletedGames)
            .Concat(_list.GetGamesInSection(GamesListSectionType.Results))
            .Where(game => game.ShouldAdvertiseRematch(_games, _experiments, _conversations));

    private IEnumerable<GameModel> SlowGames =>
        _list.GetGamesInSection(GamesListSectionType.TheirTurn).Where(static game => game.IsNudgeAvailable);

    /// <summary>The opponent against whom the player has to win back most.</summary>
    private GameModel? GameToRepeat =>
        FinishedGames
            .Select(game => (Game: game, Rivalry: GetRivalry(game.Opponent!)))
            .OrderBy(static candidate => candidate.Rivalry is null)
            .ThenBy(static candidate => candidate.Rivalry?.Streak)
            .ThenBy(static candidate =>
                candidate.Rivalry is { Streak: 0 } rivalry
                    ? rivalry.TotalGamesPlayedWithCurrentPlayer
                    : candidate.Rivalry?.StreakDeadline ?? long.MaxValue
            )
            .FirstOrDefault()
            .Game;

    /// <summary>Chooses the cards, and puts them in order.</summary>
    public IReadOnlyList<AfterTurnCellModel> BuildCellData()
    {
        // Two orders are at work: CellPriority decides who gets the places, this one only where a
        // chosen card stands.
        var order = Config.GetCellOrder();
        var sections = Enum.GetValues<AfterTurnSection>()
            .ToDictionary(section => section, _ => new List<AfterTurnCellModel>());
        // Finding these people builds cards of other kinds, so the result is shared by the checks,
        // the builds and the count below.
        var others = new Lazy<IReadOnlyList<UserModel>>(FindOthersToPlay);
        var someoneNew = MakePlaySomeoneNewKind(others);
        foreach (var type in Config.CellPriority)
        {
            // FindKind would make a new kind for PlaySomeoneNew with a search of its own, so the
            // shared one is used here.
            var kind = type == AfterTurnCellType.PlaySomeoneNew ? someoneNew : FindKind(type);
            if (kind?.ShouldShow() != true)
                continue;
            // With a length of 3 and 2 cards present, the kind is offered 1 place. A full section
            // is passed over without building anything.
            var section = sections[kind.Section];
            if (Config.GetLength(kind.Section) - section.Count is > 0 and var places)
                section.AddRange(kind.Build(places));
        }
        // The same list is refilled rather than replaced, as Cells hands out this very instance.
        _cells.Clear();
        _cells.AddRange(sections.Values.SelectMany(static section => section));
        if (someoneNew.ShouldShow())
        {
            // Suggestions made in the loop count against the people available. With 4 others, 1 of
            // them suggested, a total of 5 and 3 cards so far, min(4 - 1, 5 - 3) gives 2 more. A
            // result of zero or less adds none.
            var suggested = _cells.Count(static cell => cell.CellType == AfterTurnCellType.PlaySomeoneNew);
            _cells.AddRange(
                someoneNew.Build(Math.Min(others.Value.Count - suggested, Config.TotalCells - _cells.Count))
            );
        }
        // Copied to an array before the list is cleared, since the sort reads that list lazily.
        // Cards of one type keep the order in which they were built.
        AfterTurnCellModel[] ordered = [.. _cells.OrderBy(cell => order[cell.CellType])];
        _cells.Clear();
        foreach (var cell in ordered)
        {
            cell.Index = _cells.Count;
            _cells.Add(cell);
        }
        return _cells;
    }

    /// <summary>Its own, or that of a feature.</summary>
    private AfterTurnCellKind? FindKind(AfterTurnCellType type) =>
        type == AfterTurnCellType.PlaySomeoneNew
            ? MakePlaySomeoneNewKind(new(FindOthersToPlay))
            : _kinds.GetValueOrDefault(type)
                ?? _features()
                    .SelectMany(static feature => feature.AfterTurnCells)
                    .FirstOrDefault(kind => kind.Type == type);

    /// <summary>
    /// Runs once, in the constructor, but the functions read the game lists when called, so their
    /// answers follow the current state. A reminder shows only while no other game waits for the
    /// player. Rematch and PickMyMatch ignore the number of places, as they build one card at most.
    /// </summary>
    private AfterTurnCellKind[] MakeKinds() =>
        [
            new(
                AfterTurnCellType.YourMove,
                AfterTurnSection.Pvp,
                () => YourTurnGames.Any(),
                places => BuildYourMoveCellData(places)
            ),
            new(
                AfterTurnCellType.Nudge,
                AfterTurnSection.Pvp,
                () => !YourTurnGames.Any() && SlowGames.Any(),
                places => SlowGames.Take(places).Select(game => BuildGameCell(AfterTurnCellType.Nudge, game))
            ),
            new(
                AfterTurnCellType.Rematch,
                AfterTurnSection.CreateGame,
                () => FinishedGames.Any(),
                _ => BuildRematchCellData()
            ),
            new(
                AfterTurnCellType.PickMyMatch,
                AfterTurnSection.CreateGame,
                () => !_games.IsAtMaxGames,
                _ => BuildPickMyMatchCellData()
            ),
        ];

    /// <param name="others">Found once for each choice of cards, as that builds the cards of features.</param>
    private AfterTurnCellKind MakePlaySomeoneNewKind(Lazy<IReadOnlyList<UserModel>> others) =>
        new(
            AfterTurnCellType.PlaySomeoneNew,
            AfterTurnSection.CreateGame,
            () =>
                _users.CurrentUser?.UserData.PlayingNowOptOut != true && !_games.IsAtMaxGames && others.Value.Count > 0,
            places => BuildPlaySomeoneNewCellData(others.Value, places)
        );

    /// <summary>Whom the player can be offered beside those who have a card of their own.</summary>
    private IReadOnlyList<UserModel> FindOthersToPlay()
    {
        // PlaySomeoneNew is left out because its own check calls this method and would recurse.
        // PickMyMatch draws anew at each build, so a card built here wouldn't tell whom the shown
        // one will hold.
        var withCard = Config
            .CellPriority.Except([AfterTurnCellType.PlaySomeoneNew, AfterTurnCellType.PickMyMatch])
            .Select(FindKind)
            .Where(static kind => kind?.Section == AfterTurnSection.CreateGame && kind.ShouldShow())
            .SelectMany(static kind => kind!.Build(1))
            .Select(static cell => cell.User)
            .ToHashSet();
        return [.. _discover.DiscoverMatches.Where(user => !withCard.Contains(user))];
    }

    /// <summary>
    /// Games that were passed over too often get the places that others leave. Those are meant for people first, and then for
    /// programs.
    /// </summary>
    private IEnumerable<AfterTurnCellModel> BuildYourMoveCellData(int places)
    {
        // Pruned before the excluded games are read, so that a game whose cooldown is over
        // competes normally again at once.
        _afterTurn.PruneIgnoredGames();
        var excluded = _afterTurn.ExcludedGames;
        var games = YourTurnGames.ToList();
        // When all waiting games are held back, holding back has no effect on their order, and the
        // counts start over. The set read above is a copy and stays as it was for this build.
        if (games.TrueForAll(game => excluded.Contains(game.Id!.Value)))
            _afterTurn.ClearIgnoredGames();
        // False sorts before true: games not held back come first, and within each group those
        // against people. With 2 places, 1 free game and 3 held back, the free one and the best of
        // the others are shown.
        return games
            .OrderBy(game => excluded.Contains(game.Id!.Value))
            .ThenBy(static game => game.IsAgainstBot)
            .Take(places)
            .Select(static game => BuildGameCell(AfterTurnCellType.YourMove, game));
    }

    /// <summary>
    /// Without a finished game, GameToRepeat takes the Game of a default tuple, which is null, and
    /// the pattern then yields no card.
    /// </summary>
    private IEnumerable<AfterTurnCellModel> BuildRematchCellData() =>
        GameToRepeat is not { Opponent: { } opponent } game
            ? []
            :
            [
                new(AfterTurnCellType.Rematch, opponent.DisplayName, LocMain.Text("atux_button_text_rematch"))
                {
                    User = opponent,
                    Game = game,
                    Subtitle = GameNews.Of(game),
                },
            ];

    private IEnumerable<AfterTurnCellModel> BuildPickMyMatchCellData()
    {
        // The kind's own check looks only at the number of games, so an empty list can get here,
        // and indexing it would throw.
        if (_discover.DiscoverMatches is not { Count: > 0 } users)
            return [];
        return
        [
            new(
                AfterTurnCellType.PickMyMatch,
                LocMain.Text("atux_pick_my_match_cell_title"),
                LocMain.Text("atux_button_text_start")
            )
            {
                User = users[_chance.Next(users.Count)],
                Subtitle = LocMain.Text("atux_pick_my_match_cell_subtitle"),
            },
        ];
    }

    /// <summary>
    /// The index lives on between calls, so each build goes on where the last one stopped. With 3
    /// users, an index of 4 and 2 places, it takes users 1 and 2, and the next call begins at user
    /// 0. The cap at the number of users keeps anyone from appearing twice in one call.
    /// </summary>
    private List<AfterTurnCellModel> BuildPlaySomeoneNewCellData(IReadOnlyList<UserModel> users, int places)
    {
        var cells = new List<AfterTurnCellModel>();
        while (cells.Count < Math.Min(places, users.Count))
        {
            var user = users[_currentDiscoverIndex++ % users.Count];
            cells.Add(
                new(AfterTurnCellType.PlaySomeoneNew, user.DisplayName, LocMain.Text("atux_button_text_start"))
                {
                    User = user,
                    Subtitle = _discover.GetSubtitleForDiscoverCard(user),
                }
            );
        }
        return cells;
    }

    /// <summary>
    /// The game must have an opponent. Before the first move there is no score worth showing, so
    /// the subtitle is the game's news instead.
    /// </summary>
    private static AfterTurnCellModel BuildGameCell(AfterTurnCellType type, GameModel game) =>
        new(
            type,
            game.Opponent!.DisplayName,
            LocMain.Text(type == AfterTurnCellType.Nudge ? "atux_button_text_nudge" : "atux_button_text_play")
        )
        {
            User = game.Opponent,
            Game = game,
            Subtitle = game.LastMove is null
                ? GameNews.Of(game)
                : LocMain.Text("gamelist_vs", game.LocalPlayerScore, game.OpponentScore)
                    + " · "
                    + GameNews.TimeOf(game),
        };

    /// <summary>
    /// A streak of level 0 counts as none, even if it has a deadline, and puts the game behind
    /// those with a streak to lose.
    /// </summary>
    private long GetStreakDeadline(GameModel game) =>
        GetRivalry(game.Opponent!) is { StreakDeadline: { } deadline } rivalry
        && _streaks.GetLevelForStreak(rivalry) > 0
            ? deadline
            : long.MaxValue;

    /// <summary>
    /// Null without a current user, which callers treat like an opponent without statistics.
    /// </summary>
    private RivalryStatsModel? GetRivalry(UserModel opponent) =>
        _users.CurrentUser is { } self ? _statistics.GetRivalryStatForOpponent(self.HqxId, opponent.HqxId) : null;
}
