/*
 * Plays one of three games from its first move to its end and on into a rematch, checking after
 * each step in which section of the games list it stands. Move lets a bot choose for the player,
 * fetching brings in the partner's answers, and FindSection looks the game up in the list. The
 * home screen is opened before the games are created and stays open, so the rematch can be started
 * by a tap on the finished game.
 */
using Lexaloo.Board;
using Lexaloo.Common.Identifiers;
using Lexaloo.Common.Localisation;
using Lexaloo.Game;
using Lexaloo.Home;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Opponents;
using Lexaloo.Simulation.Words;
using Lexaloo.Wire;

namespace Lexaloo.Tests.Home;

/// <summary>An evening with practice partners.</summary>
public sealed class ManyGamesTest : IDisposable
{
    private readonly TestApp _app = new(static table => table.AddHomeScreen());

    private GamesManager Games => _app.Get<GamesManager>();

    public void Dispose() => _app.Dispose();

    [Fact]
    public void Each_game_stands_where_it_belongs_from_its_beginning_to_the_rematch()
    {
        // The full word list is read from the build's artifacts, which must exist, and is loaded
        // before the first move needs it.
        var words = new DictionaryFolder(Path.Combine(Repository.Root, "artifacts/content/dictionaries"));
        _app.Wait(LocDictionaryCache.Prefetch(LocaleCode.EN, LocDictionary.FullWordList, words));
        _ = _app.Get<GameUIManager>();
        HomeScreen.Open(_app);
        var games = ((long[])[1001, 1002, 1003]).Select(Begin).ToArray();
        // Distinct leaves one section if the three games agree, and Single fails if they don't.
        Assert.Equal(GamesListSectionType.YourTurn, Assert.Single(games.Select(FindSection).Distinct()));

        var game = games[1];
        while (!game.IsGameOver)
        {
            Move(game);
            // Either side's move can end the game, so this is asked again before each look at
            // whose turn it is.
            if (!game.IsGameOver)
                Assert.Equal(GamesListSectionType.TheirTurn, FindSection(game));
            // Skips five seconds a round to give the partner time, and stops at the end of the
            // game too, since the turn may never come back then.
            _app.Until(() =>
            {
                _app.Skip(TimeSpan.FromSeconds(5));
                _app.Wait(Games.FetchGames(GamePollSubType.Timer, forceRefresh: true));
                return game.IsLocalPlayersTurn || game.IsGameOver;
            });
            if (!game.IsGameOver)
                Assert.Equal(GamesListSectionType.YourTurn, FindSection(game));
        }
        Assert.Equal(GamesListSectionType.Results, FindSection(game));

        _app.Run(1);
        _app.Stage.Tap("GameCell/Rematch");
        // Three again: the finished game no longer counts as active, and the rematch has taken its
        // place.
        _app.Until(() => Games.ActiveGames.Count() == 3);
        _app.Run(1);
        // Asking for the rematch moves the old game from Results to CompletedGames.
        Assert.Equal(GamesListSectionType.CompletedGames, FindSection(game));
        var rematch = Games.ActiveGames.Except(games).Single();
        Assert.Equal((game.Opponent, GamesListSectionType.YourTurn), (rematch.Opponent, FindSection(rematch)));
        // The two meet first.
        _app.Run(6);
        _app.Until(() => _app.Get<GameboardManager>().ActiveGameId.Value == rematch.Id);
    }

    private GameModel Begin(long partner) =>
        _app.Wait(Games.CreateStandardGame(new HqxId(partner), GameCreateType.Discover, GameType.Classic))!;

    private void Move(GameModel game)
    {
        var board = GameSimulationFactory.CreateSimulation(game);
        board.StepToLastMove();
        var move = new Bot().PlayTurn(board, game.LocalPlayer!.HqxId, new Random(1));
        // The arguments are evaluated after the bot has moved on the board, so the check for the
        // end already includes that move.
        Assert.True(_app.Wait(_app.Get<MovesManager>().SendMove(game, move, board.CheckAndMarkGameAsOver())));
    }

    /// <summary>
    /// Single also makes sure that the game stands in exactly one section; in none or in two it
    /// throws.
    /// </summary>
    private GamesListSectionType FindSection(GameModel game) =>
        _app.Get<GamesListManager>()
            .Sections.OfType<GamesListGamesSectionModel>()
            .Single(section => section.Games.Contains(game))
            .Type;
}
