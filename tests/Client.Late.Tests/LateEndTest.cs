using Lexaloo.App;
using Lexaloo.Game;

namespace Lexaloo.Tests;

public sealed class LateEndTest : IDisposable
{
    private readonly RecordedLog _expected = new();
    private readonly TestGame _game = new();

    private static GameModel Begun => (GameModel)BoardPlay.Board.Simulation.Game;

    public void Dispose()
    {
        _game.Dispose();
        _expected.Dispose();
    }

    [Theory]
    [InlineData(Cut.BeforeAnswer)]
    [InlineData(Cut.Offline)]
    public void Whose_line_breaks_in_the_last_turns_sees_the_result_once_and_is_led_to_the_rematch(Cut cut)
    {
        _game.BeginFirstGame();
        var game = Begun;
        while (BoardPlay.Board.Simulation.RemainingTileCount > 0)
            _game.PlayWord(game);
        var results = _game.Stage.CountShows("Result");
        for (_game.AwaitTurn(game); !game.IsGameOver; _game.AwaitTurn(game))
        {
            _game.NextCut = _ => cut;
            if (BoardPlay.LayWord())
                _game.Tap("Tools/Play");
            else
                BoardPlay.Board.PlayPassMove();
            _game.Stage.Run(5);
            _game.NextCut = static _ => Cut.None;
            _game.Until(() => !game.HasPendingMove);
        }
        _game.Until(() => results() > 0);
        _game.Stage.Run(15);
        Assert.Equal(1, results());

        _game.NextCut = _ => cut;
        _game.Tap("Panel/Again");
        _game.Until(() => _game.Stage.HasText("On its way"));
        _game.NextCut = static _ => Cut.None;
        _game.Until(() => BoardPlay.IsIdle && Begun != game);
        Assert.Equal((1, game.Opponent), (results(), Begun.Opponent));
        Assert.Single(ModelRoot.Instance!.GamesManager.ActiveGames, one => one.Opponent == game.Opponent);
    }

    [Theory]
    [InlineData(0.1)]
    [InlineData(1.5)]
    public void Who_reads_that_his_new_game_is_on_its_way_does_so_until_it_is_there(double way)
    {
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        _game.Tap("FriendsHomeTab");
        _game.Tap("FriendCell_03/Face/Play");
        _game.Until(() => _game.Stage.CanTap("CreateGameDialog/Play"));
        _game.Settle();
        _game.NextCut = static _ => Cut.BeforeAnswer;
        _game.Tap("CreateGameDialog/Play");
        _game.Until(() => _game.Stage.HasText("On its way"));
        SlowLine.Steady = way;
        _game.NextCut = static _ => Cut.None;
        _game.Until(() => !_game.Stage.HasText("On its way"));
        // Where he saw nothing he would begin another one.
        _game.Stage.Run(0.5f);
        Assert.True(_game.Stage.Has("StartOfGame"));
        _game.Until(static () => BoardPlay.IsIdle);
    }

    /// <param name="comesWhileAsked">The card on which he asks lies open.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_asks_again_for_the_game_that_is_on_its_way_is_led_to_the_only_one_that_comes(bool comesWhileAsked)
    {
        _game.BeginFirstGame();
        _game.Tap("Header/Back");
        _game.UntilHome();
        _game.Tap("FriendsHomeTab");
        _game.AwaitAnswers();
        SlowLine.Steady = 1.5;
        _game.NextCut = static url =>
            url.EndsWith("/hqx/games", StringComparison.Ordinal) ? Cut.BeforeRequest : Cut.None;
        _game.Tap("FriendCell_04/Face/Play");
        Ask();
        _game.TapText("OK");
        _game.Until(() => !_game.Stage.HasText("On its way"));
        // By now the game asks for it by itself.
        _game.Stage.Run(9);
        _game.Tap("FriendCell_04/Face/Play");
        if (!comesWhileAsked)
            Ask();
        SlowLine.Steady = 0;
        _game.NextCut = static _ => Cut.None;
        if (comesWhileAsked)
        {
            _game.Until(static () => ModelRoot.Instance!.GamesManager.ActiveGames.Count(IsNew) == 1);
            _game.Settle();
            _game.Tap("CreateGameDialog/Play");
        }
        _game.Until(() => _game.Stage.Has("StartOfGame"));
        _game.Until(static () => BoardPlay.IsIdle);
        Assert.Single(ModelRoot.Instance!.GamesManager.ActiveGames, static game => game.Opponent == Begun.Opponent);

        void Ask()
        {
            _game.Tap("CreateGameDialog/Play");
            _game.Until(() => _game.Stage.HasText("On its way"));
        }

        static bool IsNew(GameModel game) => game is { IsSoloSeries: false, Moves: [] };
    }
}
