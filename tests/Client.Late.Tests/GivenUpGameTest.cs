using Lexaloo.App;
using Lexaloo.Game;
using Lexaloo.Simulation;
using Lexaloo.Solo;
using Lexaloo.Ui;

namespace Lexaloo.Tests;

/// <summary>Whoever follows another link while a new game is on its way doesn't want to go there any more.</summary>
public sealed class GivenUpGameTest : IDisposable
{
    private const string Settings = "?lx_action=navigate&lx_screen=settings";

    private readonly RecordedLog _expected = new();
    private readonly TestGame _game = new();

    private static ModelRoot Root => ModelRoot.Instance!;

    /// <summary>The solo game begins by itself.</summary>
    private static IEnumerable<GameModel> Games =>
        Root.GamesManager.ActiveGames.Where(static game => !game.IsSoloSeries);

    public void Dispose()
    {
        _game.Dispose();
        _expected.Dispose();
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Back_from_elsewhere_he_is_free_and_finds_the_game_in_his_list(bool hasTapped)
    {
        Begin();
        if (hasTapped)
        {
            _game.Tap("FriendsHomeTab");
            _game.Tap("FriendCell_03/Face/Play");
            _game.Until(() => _game.Stage.CanTap("CreateGameDialog/Play"));
            _game.AwaitAnswers();
        }
        SlowLine.Steady = 14;
        if (hasTapped)
            _game.Stage.Tap("CreateGameDialog/Play");
        else
            Follow("?lx_action=create&lx_user_id=1022");
        _game.Stage.Run(2);
        CheckThatHeIsFree();
        SlowLine.Steady = 0;
        _game.Until(static () => Games.Any());
        _game.Stage.Run(5);
        Assert.Null(Root.GameboardManager.ActiveGameId.Value);
        // Whoever asks for it again means that one.
        Follow($"?lx_action=create&lx_user_id={Games.Single().Opponent!.HqxId}");
        _game.Until(static () => Root.GameboardManager.ActiveGameId.Value is not null);
        Assert.Single(Games);
    }

    [Fact]
    public void Back_from_elsewhere_he_is_free_of_a_solo_game_too()
    {
        Begin();
        _game.GoTo(new(2026, 1, 10, 12, 0, 0, TimeSpan.Zero));
        _game.Until(static () => Ladder is not null);
        SlowLine.Steady = 14;
        _ = Root.SoloChallengeUIManager.CreateGame(0, Ladder!.LatestUnlockedLadder!, showGameboard: true);
        _game.Until(() => _game.Stage.Has("LoadingPage"));
        CheckThatHeIsFree();
    }

    [Fact]
    public void At_the_board_of_another_game_he_stays()
    {
        Begin();
        Root.GamesManager.CreateStandardGame(new(1002), GameCreateType.Discover, GameType.Classic);
        _game.Until(static () => Games.Any());
        var other = Games.Single();
        _game.AwaitAnswers();
        SlowLine.Steady = 14;
        Follow("?lx_action=create&lx_user_id=1022");
        _game.Stage.Run(2);
        Follow($"?lx_action=game&lx_game_id={other.Id}");
        _game.Stage.Run(3);
        Assert.Equal(other.Id, Root.GameboardManager.ActiveGameId.Value);
        _game.Stage.Run(15);
        SlowLine.Steady = 0.5;
        _game.Until(static () => Games.Count() == 2);
        _game.Stage.Run(10);
        Assert.Equal(other.Id, Root.GameboardManager.ActiveGameId.Value);
    }

    private static SoloChallengeSequence? Ladder =>
        Root.SoloChallengeManager.GetEarliestActiveSequenceForType(SoloChallengeSequenceType.Flash);

    private static void Follow(string link) => _ = Root.DeepLinkManager.HandleLink(link);

    /// <summary>He follows a link, comes back, and nothing tells him of the game.</summary>
    private void CheckThatHeIsFree()
    {
        Follow(Settings);
        _game.Until(static () => Root.NavigationManager.CurrentRoute.Value?.RouteName == NavigationRoute.Settings);
        _game.Stage.Run(1);
        _game.Back();
        _game.Stage.Run(2);
        for (var seconds = 0; seconds < 20; seconds++)
        {
            Assert.False(_game.Stage.Has("LoadingPage"));
            Assert.False(_game.Stage.HasText("On its way"));
            _game.Stage.Run(1);
        }
    }

    private void Begin()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        _game.AwaitAnswers();
    }
}
