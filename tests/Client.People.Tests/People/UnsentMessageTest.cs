using Lightbox;

namespace Lexaloo.Tests;

public sealed class UnsentMessageTest : IDisposable
{
    private readonly TestGame _game = new();

    private TextField Field => _game.Stage.Find("Writing/Field").Get<TextField>()!;

    public void Dispose() => _game.Dispose();

    /// <param name="isKilled">Else the player closes the window at once.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_ends_the_game_in_the_middle_of_a_sentence_writes_on_at_the_next_start(bool isKilled)
    {
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        _game.BeginGameOf(_game.NewPlayer("Ben"), turns: 2);
        OpenTalk();
        _game.Tap("CommunityGuidelines/Main");
        _game.Settle();
        _game.Stage.Type("bring br");
        if (isKilled)
        {
            _game.Stage.Run(6);
            _game.Kill(static _ => true);
        }

        _game.Open();
        OpenTalk();
        Assert.Equal("bring br", Field.Text);
        _game.Settle();
        _game.Stage.Type("ead");
        _game.Tap("Send");
        _game.Until(() => _game.Stage.HasText("bring bread"));

        _game.Open();
        OpenTalk();
        Assert.Equal("", Field.Text);
    }

    private void OpenTalk()
    {
        _game.TapText("Ben");
        _game.Tap("Chat/Button");
        _game.Until(() => _game.Stage.Has("Writing/Field"));
    }
}
