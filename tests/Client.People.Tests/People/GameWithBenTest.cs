using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Board;
using Lexaloo.Common.Identifiers;
using Lexaloo.Game;
using Lexaloo.Simulation.Moves;
using Lexaloo.Ui;

namespace Lexaloo.Tests;

/// <summary>How a game ends that nobody plays on, or that the other one has given up.</summary>
public sealed class GameWithBenTest : IDisposable
{
    private readonly TestGame _game = new();
    private HqxId _ben;
    private long _id;

    private static ModelRoot Root => ModelRoot.Instance!;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Who_passes_is_told_that_the_next_pass_ends_it_and_then_why_he_has_lost_points()
    {
        Begin(turns: 3);
        _game.PlayWord(Root.GamesManager.GetGame(_id)!);
        PassAsBen();
        _game.Until(static () => BoardPlay.IsIdle && BoardPlay.Board.Simulation.IsLocalPlayersTurn);
        _game.Tap("Tools/More");
        _game.Tap("Menu/Pass");
        const string Warning = "If your opponent plays no word either, the game ends, and tiles left over cost points.";
        _game.Until(() => _game.Stage.HasText(Warning));
        _game.Tap("StandardDialog/Primary");
        _game.Until(() => Root.GamesManager.GetGame(_id) is { IsLocalPlayersTurn: false, HasPendingMove: false });
        PassAsBen();
        const string Left = "Result/Screen/Panel/Content/Best/Left";
        _game.Until(() =>
            _game.Stage.Has(Left)
            && _game.Stage.Text(Left).StartsWith("Three turns without a word end a game.", StringComparison.Ordinal)
        );
    }

    [Fact]
    public void Who_still_decides_on_an_invitation_sees_that_the_other_one_has_given_up()
    {
        Begin(turns: 1);
        _game.Until(() => _game.Stage.CanTap("StartOfGame/Accept"));
        _game
            .Backend.Do(call => call.Feature<GameBook>().GiveUp(call, call.Feature<GameStore>().Find(call, _id)!, _ben))
            .Finish();
        _game.Until(() => _game.Stage.HasText("Their time ran out") && !_game.Stage.Has("StartOfGame"));
    }

    [Fact]
    public void Whom_an_opponent_asks_for_another_game_reads_that_it_waits_for_a_yes()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        _ben = _game.NewPlayer("Ben");
        _game.BeginGameOf(_ben, turns: 3);
        _game.Open();
        _game.Until(() => _game.Stage.HasText("Ben"));
        _game.Settle();
        Assert.False(_game.Stage.HasText("wants to play with you"));
        _game.BeginGameOf(_ben, turns: 1);
        _game.Until(() => _game.Stage.HasText("wants to play with you"));
    }

    /// <summary>It never began, so it is no game of theirs any more.</summary>
    [Fact]
    public void Who_writes_to_the_opponent_as_he_gives_up_a_game_without_a_move_can_finish_that()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        using var ben = new Friend(_game, "Ben");
        _id = _game.BeginGameOf(ben.Id, turns: 0);
        _game.Until(() => Root.GamesManager.GetGame(_id)?.Opponent is not null);
        Root.GameUIManager.EnterGame(Root.GamesManager.GetGame(_id)!, "test");
        _game.Tap("StartOfGame/Accept");
        _game.Tap("Chat/Button");
        _game.Tap("CommunityGuidelines/Main");
        _game.Settle();
        _game.Stage.Type("Another");
        ben.Resign(_id, 0);
        _game.Until(() => Root.GamesManager.GetGame(_id) is null);
        _game.Settle();
        _game.Stage.Type(" one?");
        _game.Tap("Send");
        _game.Until(() => _game.Stage.HasText("Another one?"));
        _game.Until(static () => !Root.ConversationManager.HasSomethingToSend);
        Assert.False(_game.Stage.HasText("Not delivered"));
        _game.Back();
        _game.TapText("OK");
        _game.UntilHome();
        _game.Settle();
        Assert.False(Root.DialogManager.HasDialogs);
    }

    /// <summary>Ben has begun it, and the player opens it from his list.</summary>
    /// <param name="turns">Of both, without words.</param>
    private void Begin(int turns)
    {
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        _ben = _game.NewPlayer("Ben");
        _id = _game.BeginGameOf(_ben, turns);
        _game.TapText("Ben");
    }

    private void PassAsBen()
    {
        var board = Root.GameboardManager.GameSimulation!.BoardChecksum;
        _game
            .Backend.Do(call =>
            {
                var game = call.Feature<GameStore>().Find(call, _id)!;
                var pass = new MoveData
                {
                    UserId = _ben,
                    MoveIndex = game.Moves.Count,
                    BoardChecksum = board,
                };
                Assert.Null(call.Feature<GameBook>().Play(call, game, pass));
            })
            .Finish();
    }
}
