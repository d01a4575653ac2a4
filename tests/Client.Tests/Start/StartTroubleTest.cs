using Brisko.EventBus;
using Lexaloo.Client;
using Lexaloo.Common.Events;
using Lightbox;

namespace Lexaloo.Tests;

public sealed class StartTroubleTest
{
    [Theory]
    [InlineData(28, "No room left", "icons/hard-drives")]
    [InlineData(30, "The game isn’t allowed to save", "icons/hard-drives")]
    public void What_the_player_can_mend_stands_on_the_screen_and_then_the_game_begins(
        int code,
        string title,
        string sign
    )
    {
        using var stage = new TestStage(Device.Phone375);
        var isTriedAgain = false;
        StartTrouble.Tell(new IOException("Nothing can be written", code), () => isTriedAgain = true);
        stage.Run(3);
        Assert.True(stage.HasText(title));
        Assert.Contains(sign, stage.Describe(), StringComparison.Ordinal);
        stage.Tap(text: "Try again");
        stage.Run(1);
        Assert.True(isTriedAgain);
        GameEventBus.Instance = new ConcurrentEventBus();
        stage.TakeErrors();
    }

    [Fact]
    public void Where_the_game_has_to_be_opened_again_no_button_says_otherwise()
    {
        using var stage = new TestStage(Device.Phone375);
        StartTrouble.Tell(new IOException("Anything"), static () => { });
        stage.Run(3);
        Assert.True(stage.HasText("Something went wrong"));
        Assert.False(stage.HasText("Try again"));
        stage.TakeErrors();
    }
}
