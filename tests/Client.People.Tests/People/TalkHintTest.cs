using Lexaloo.App;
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
        _events.Add<HandledPopupTriggerEvent>(handled => _isHintChosen |= handled.TriggerKey == "OnEnterGameboard");
        _game.Tap("Guest");
        _game.Tap("StartGameDialog/Screen/Panel/Close");
        _game.TapText("Maybe later");
        _game.UntilHome();
        _game.BeginGameOf(_game.NewPlayer("Ben"), turns: 1);
        _game.TapText("Ben");
        _game.Tap("StartOfGame/Screen/Body/Panel/Footer/Accept");
        AwaitHint();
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
        _game.Tap("Header/Back");
        _game.UntilHome();
        // A board gives one hint at a time.
        _game.GoTo(_game.Clock.GetUtcNow().AddHours(13));
        _game.TapText("Ben");
        AwaitHint();
        Assert.Equal(!hasWritten, _game.Stage.HasText("Write to your opponent here."));
    }

    /// <summary>The first key may only close a hint.</summary>
    private void ReturnToBoard()
    {
        while (!_game.Stage.CanTap("Header/Back"))
        {
            _game.Stage.Press(Key.Back);
            _game.Stage.Run(1);
        }
    }

    private void AwaitHint()
    {
        _game.Until(() => BoardPlay.IsIdle && _isHintChosen);
        _isHintChosen = false;
        // Who leaves a hint at once hasn't read it, and sees that one again instead of the next.
        _game.Stage.Run(3);
    }
}
