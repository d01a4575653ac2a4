using Brisko.ProtoDB;
using Lexaloo.App;
using Lexaloo.Board;
using Lexaloo.Common.Events;
using Lexaloo.Game;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests;

public sealed class DictionaryBesideBoardTest : IDisposable
{
    private readonly TestGame _game = new() { Device = Device.Window1280 };

    private string Tiles => _game.Stage.Find("Entry/Tiles").Get<TileWord>()!.CurrentWord.Value;

    public void Dispose()
    {
        SlowLine.Steady = null;
        _game.Dispose();
    }

    [Fact]
    public void It_follows_the_last_word_of_the_game_that_lies_there_in_its_language()
    {
        _game.Open("de_DE");
        _game.Tap("Guest");
        _game.Until(() => _game.Stage.Has("NewGame"));
        Begin(1001);
        var root = ModelRoot.Instance!;
        var next = (GameModel)BoardPlay.Board.Simulation.Game;
        Begin(1002);
        PlayWord();

        root.GameUIManager.EnterGame(next, "games_list");
        _game.Until(() => _game.Stage.HasText("Gib ein Wort ein, um zu sehen, ob es gilt."));
        PlayWord();
        _game.Until(static () => BoardPlay.Board.Simulation.IsLocalPlayersTurn);
        ShowsLastWord();
    }

    [Fact]
    public void It_names_the_opponents_word_only_when_the_player_has_seen_that_come()
    {
        _game.BeginFirstGame();
        var game = (GameModel)BoardPlay.Board.Simulation.Game;
        _game.PlayWord(game);
        _game.Until(() => BoardPlay.IsIdle);
        _game.Back();
        _game.Until(() => !_game.Stage.Has("Rack"));
        _game.Until(() => game.IsLocalPlayersTurn || BoardPlay.Hurry(_game));

        ModelRoot.Instance!.GameUIManager.EnterGame(game, "games_list");
        _game.Until(static () =>
            GameboardViewModel.LastActiveGameboard?.CurrentState == GameboardUIState.AnimatingOpponentMove
        );
        var word = BoardPlay.Board.Simulation.LastTurnMoveHistory!.MainWordMade;
        _game.Stage.Run(0.5f);
        Assert.NotEqual(word, Tiles);
        _game.Until(() => word == Tiles);
    }

    [Fact]
    public void It_leaves_the_players_word_to_be_read_until_he_goes_on_or_has_had_time_for_it()
    {
        _game.BeginFirstGame();
        var game = (GameModel)BoardPlay.Board.Simulation.Game;
        var word = PlayAndAwaitAnswer();
        _game.Stage.Run(5);
        Assert.Equal(word, Tiles);
        // The opponent's word was asked for while it flew in.
        SlowLine.Steady = 1.5;
        _game.Stage.Tap(_game.Stage.Find("RackTiles").Children[0].Name);
        _game.Stage.Run(0.4f);
        Assert.Equal(BoardPlay.Board.Simulation.LastTurnMoveHistory!.MainWordMade, Tiles);
        Assert.True(_game.Stage.Has("DictionarySense_01"));
        SlowLine.Steady = null;

        word = PlayAndAwaitAnswer();
        _game.Stage.PointAt("Entry/Tiles");
        _game.Stage.Run(30);
        Assert.Equal(word, Tiles);
        _game.Stage.PointAt("Melded");
        _game.Stage.Run(1);
        Assert.Equal(BoardPlay.Board.Simulation.LastTurnMoveHistory!.MainWordMade, Tiles);

        string? PlayAndAwaitAnswer()
        {
            _game.PlayWord(game);
            _game.Until(static () =>
                GameboardViewModel.LastActiveGameboard?.CurrentState == GameboardUIState.AnimatingOpponentMove
            );
            return BoardPlay.Board.Simulation.MoveHistories[^2].MainWordMade;
        }
    }

    [Fact]
    public void It_shows_the_word_with_which_the_game_has_ended()
    {
        _game.BeginFirstGame();
        var game = (GameModel)BoardPlay.Board.Simulation.Game;
        while (_game.PlayWord(game) is not null) { }
        _game.Skip("Result");
        _game.Until(() => ModelRoot.Instance!.DictionaryUIManager.TryGetLastPlayedWord(out var word) && word == Tiles);
    }

    [Fact]
    public void What_the_player_looks_up_after_his_word_stays_until_he_plays_the_next()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.Until(() => _game.Stage.Has("NewGame"));
        var ben = _game.NewPlayer("Ben");
        Begin((int)ben.Value);
        // He doesn't sit at the board, too.
        ModelRoot.Instance!.PresenceManager.SetOnline(ben, false);
        ((ProtoDatabase)ModelRoot.Instance!.Plenk.Get<IProtoDatabase>()).Add([
            new ProtoPopupTriggerConfig { Id = "OnAfterTurn", PopupPriority = ["AfterTurnUX", "AfterTurnUXFirstMove"] },
        ]);
        SlowLine.Steady = 1.5;
        _game.LayWord();
        _game.Stage.Run(1);
        _game.Stage.Tap("Tools/Play");
        _game.Stage.Run(1);
        _game.Stage.Tap("SearchField");
        _game.Stage.Type("hou");
        _game.Stage.Run(6);
        _game.Stage.Type("se");
        _game.Stage.Press(Key.Enter);
        _game.Stage.Run(6);
        Assert.Equal("HOUSE", Tiles);
        Assert.Equal("house", _game.Stage.Text("SearchField/Text"));
        _game.Stage.Tap("SearchField/Clear");
        _game.Until(() => _game.Stage.HasText("While you wait"));
        _game.Back();

        SlowLine.Steady = null;
        _game.Tap("SearchField");
        _game.Stage.Type("house");
        _game.Stage.Press(Key.Enter);
        _game.Stage.Hold("Melded", 2);
        _game.TapText("Full definition");
        _game.Until(() => ModelRoot.Instance.DictionaryUIManager.TryGetLastPlayedWord(out var word) && word == Tiles);
        Assert.Equal("", _game.Stage.Text("SearchField/Text"));
    }

    [Theory]
    [InlineData("SearchField/Glass")]
    [InlineData("DictionaryScreen/Screen/Panel/Page")]
    public void Who_plays_with_the_mouse_looks_up_a_word_by_a_click_beside_it(string place)
    {
        _game.BeginFirstGame();
        _game.Tap("SearchField");
        _game.Stage.Type("house");
        _game.Stage.Tap(place);
        _game.Until(() => _game.Stage.Has("Entry/Tiles") && Tiles == "HOUSE");
    }

    [Fact]
    public void What_he_looks_up_is_there_again_when_the_window_was_narrow()
    {
        _game.BeginFirstGame();
        _game.Tap("SearchField");
        _game.Stage.Type("house");
        _game.Stage.Press(Key.Enter);
        _game.Until(() => _game.Stage.Has("Entry/Tiles") && Tiles == "HOUSE");
        Display.SetSize(760, 800, fullScreen: false);
        _game.Stage.Run(1);
        Assert.False(_game.Stage.Has("SearchField"));
        Display.SetSize(1280, 800, fullScreen: false);
        _game.Stage.Run(0.1f);
        Assert.Equal(("HOUSE", "house"), (Tiles, _game.Stage.Text("SearchField/Text")));
    }

    [Fact]
    public void It_shows_the_last_word_when_that_was_played_in_a_narrow_window()
    {
        _game.BeginFirstGame();
        var game = (GameModel)BoardPlay.Board.Simulation.Game;
        _game.PlayWord(game);
        _game.AwaitTurn(game);
        Display.SetSize(760, 800, fullScreen: false);
        _game.PlayWord(game);
        _game.AwaitTurn(game);
        Display.SetSize(1280, 800, fullScreen: false);
        _game.Settle();
        Assert.True(ModelRoot.Instance!.DictionaryUIManager.TryGetLastPlayedWord(out var word));
        Assert.Equal(word, Tiles);
    }

    [Fact]
    public void A_banner_leaves_the_scores_beside_it_free()
    {
        _game.BeginFirstGame();
        GameEventBus.Instance.Dispatch(
            new ShowInlineNotificationEvent(new() { MessageLocKey = "dialog_ok", AutoDismissTimeSeconds = 0 })
        );
        _game.Until(() => _game.Stage.CanTap("Banner"));
        _game.Stage.Run(1);
        Assert.True(_game.Stage.CanTap("Opponent/Avatar"));
    }

    private void Begin(int opponent)
    {
        _ = ModelRoot.Instance!.DeepLinkManager.HandleLink($"?lx_action=create&lx_user_id={opponent}");
        _game.Until(() => BoardPlay.IsIdle && BoardPlay.Board.Simulation.Game.Opponent?.HqxId.Value == opponent);
    }

    /// <summary>What he has looked up before leaves with it.</summary>
    private void PlayWord()
    {
        _game.Tap("SearchField");
        _game.Stage.Type("haus");
        _game.Stage.Press(Key.Enter);
        _game.PlayWord((GameModel)BoardPlay.Board.Simulation.Game);
        ShowsLastWord();
        Assert.Equal("", _game.Stage.Text("SearchField/Text"));
    }

    private void ShowsLastWord()
    {
        string? word = null;
        _game.Until(() =>
            BoardPlay.IsIdle
            && ModelRoot.Instance!.DictionaryUIManager.TryGetLastPlayedWord(out word)
            && _game.Stage.HasText($"{word} gilt.")
        );
        _game.Settle();
        Assert.Equal(word, Tiles);
    }
}
