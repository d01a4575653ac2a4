using System.Numerics;
using Brisko.ProtoDB;
using Lexaloo.App;
using Lexaloo.Board;
using Lexaloo.Common.Identifiers;
using Lexaloo.Game;
using Lightbox;

namespace Lexaloo.Tests;

/// <summary>A friend has just moved, and the player answers at once.</summary>
public sealed class PlayingOnTest : IDisposable
{
    private readonly TestGame _game = new();

    private static ModelRoot Root => ModelRoot.Instance!;

    public void Dispose() => _game.Dispose();

    /// <param name="isNew">He hasn't moved yet.</param>
    [Theory]
    [InlineData(false, true)]
    [InlineData(false, false)]
    [InlineData(true, true)]
    [InlineData(true, false)]
    public void Nothing_covers_the_board_while_the_friend_sits_at_it(bool isNew, bool staysThere)
    {
        _game.Open();
        _game.Tap("Guest");
        _game.Until(() => _game.Stage.Has("NewGame"));
        ((ProtoDatabase)Root.Plenk.Get<IProtoDatabase>()).Add([
            new ProtoPopupTriggerConfig { Id = "OnAfterTurn", PopupPriority = ["AfterTurnUX", "AfterTurnUXFirstMove"] },
        ]);
        var ben = _game.NewPlayer("Ben");
        var game = isNew ? Begin(ben) : GoOn(ben);
        _game.AwaitTurn(game);
        Root.PresenceManager.SetOnline(ben, staysThere);
        _game.PlayWord(game);
        _game.Stage.Run(6);
        Assert.Equal(staysThere, !_game.Stage.HasText("While you wait"));
    }

    [Fact]
    public void Who_is_answered_while_he_opens_the_list_of_other_games_reads_that_it_is_his_turn()
    {
        _game.BeginFirstGame();
        var game = (GameModel)BoardPlay.Board.Simulation.Game;
        _game.PlayWord(game);
        _game.AwaitTurn(game);
        // He has pressed the button while it was there.
        _ = Root.Find<IAfterTurnUIManager>()!.ShowGameboardDialog();
        _game.Until(() => _game.Stage.HasText("It’s your turn with Hoot") || _game.Stage.HasText("While you wait"));
        Assert.False(_game.Stage.HasText("While you wait"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_taps_for_other_games_just_as_he_is_answered_gets_them(bool isAnswerThere)
    {
        _game.BeginFirstGame();
        _game.PlayWord((GameModel)BoardPlay.Board.Simulation.Game);
        _game.Until(static () => BoardPlay.IsIdle);
        var button = StageTouch.CenterOf(_game.Stage.Find("Tools/Main"));
        _game.Until(() => BoardPlay.Board.Simulation.IsLocalPlayersTurn || BoardPlay.Hurry(_game));
        if (isAnswerThere)
            _game.Until(static () => BoardPlay.IsIdle);
        _game.Stage.Run(0.2f);
        _game.Stage.Tap(button);
        _game.Until(() => _game.Stage.HasText("It’s your turn with Hoot"));
        Assert.False(_game.Stage.HasText("Tap a tile, then a square"));
    }

    [Fact]
    public void A_tap_beside_the_list_of_other_games_closes_it()
    {
        _game.BeginFirstGame();
        _ = Root.Find<IAfterTurnUIManager>()!.ShowGameboardDialog();
        _game.Until(() => _game.Stage.HasText("It’s your turn with Hoot"));
        _game.Stage.Run(1);
        _game.Stage.Tap(new Vector2(5));
        _game.Until(() => !_game.Stage.HasText("It’s your turn with Hoot"));
    }

    [Fact]
    public void A_friend_who_waits_comes_before_the_program_on_the_board()
    {
        _game.BeginFirstGame();
        var id = _game.BeginGameOf(_game.NewPlayer("Ben"), turns: 3);
        _game.Until(() => Root.GamesManager.GetGame(id) is { Moves.Count: 3 });
        _ = Root.Find<IAfterTurnUIManager>()!.ShowGameboardDialog();
        _game.Until(() => _game.Stage.HasText("While you wait"));
        Assert.Equal("Ben", _game.Stage.Text("Next/Title"));
        Assert.False(_game.Stage.HasText("It’s your turn with Hoot"));
    }

    private GameModel Begin(HqxId ben)
    {
        _ = Root.GameUIManager.StartCreateGameFlow(ben, GameCreateType.Rematch);
        _game.Until(() => Root.GamesManager.ActiveGames.Any(game => game.Opponent?.HqxId == ben));
        return Root.GamesManager.ActiveGames.First(game => game.Opponent?.HqxId == ben);
    }

    private GameModel GoOn(HqxId ben)
    {
        var id = _game.BeginGameOf(ben, turns: 3);
        _game.Until(() => Root.GamesManager.GetGame(id) is { Moves.Count: 3 });
        var game = Root.GamesManager.GetGame(id)!;
        _ = Root.GameUIManager.EnterGame(game, "test", showChat: false);
        return game;
    }
}
