using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Common.Events;
using Lexaloo.Game;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests;

public sealed class TalkHintTest : IDisposable
{
    private readonly TestGame _game = new() { GuidesNewPlayers = true };
    private readonly EventSubscriptions _events = new();

    /// <summary>The game knows which hint the board gives, if any.</summary>
    private bool _isHintChosen;

    public void Dispose()
    {
        _events.End();
        _game.Dispose();
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Only_who_has_not_written_to_anybody_is_shown_where_that_is(bool hasWritten)
    {
        _game.Open();
        _events.Add<HandledPopupTriggerEvent>(handled => _isHintChosen |= handled.TriggerKey == "OnAfterTurn");
        _game.Tap("Guest");
        _game.Tap("StartGameDialog/Screen/Panel/Close");
        _game.TapText("Maybe later");
        _game.UntilHome();
        var ben = _game.NewPlayer("Ben");
        var id = _game.BeginGameOf(ben, turns: 1);
        _game.TapText("Ben");
        _game.Tap("StartOfGame/Screen/Body/Panel/Footer/Accept");
        _game.Until(() => _game.Stage.HasText("Spell your first word"));
        PlayWord();
        ReturnToBoard();
        if (hasWritten)
        {
            _game.Tap("Chat/Button");
            _game.Tap("CommunityGuidelines/Main");
            // The field waits for it.
            _game.Settle();
            _game.Stage.Type("Hello!");
            _game.Tap("Send");
            _game.Until(static () => !ModelRoot.Instance!.ConversationManager.HasSomethingToSend);
            ReturnToBoard();
        }
        _game
            .Backend.Do(call =>
                call.Feature<GameBook>()
                    .Play(call, call.Feature<GameStore>().Find(call, id)!, new() { UserId = ben, MoveIndex = 2 })
            )
            .Finish();
        PlayWord();
        Assert.Equal(!hasWritten, _game.Stage.HasText("Write to your opponent here."));
        // Banners wait until it goes.
        _game.Stage.Run(6);
        Assert.False(_game.Stage.HasText("Write to your opponent here."));
    }

    /// <summary>The first key may only close a hint, which takes no touch at first.</summary>
    private void ReturnToBoard()
    {
        _game.Settle();
        while (!_game.Stage.CanTap("Header/Back"))
        {
            _game.Stage.Press(Key.Back);
            _game.Stage.Run(1);
        }
    }

    private void PlayWord()
    {
        _game.Until(static () => BoardPlay.IsIdle && BoardPlay.Board.Simulation.IsLocalPlayersTurn);
        ReturnToBoard();
        _game.LayWord();
        _isHintChosen = false;
        _game.Tap("Tools/Play");
        _game.Until(() => _isHintChosen);
        _game.Stage.Run(3);
    }
}
