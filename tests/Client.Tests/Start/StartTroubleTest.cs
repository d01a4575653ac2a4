using Lexaloo.Client;
using Lightbox;

namespace Lexaloo.Tests;

public sealed class StartTroubleTest
{
    [Fact]
    public void A_first_start_on_a_full_disk_says_so_on_the_screen()
    {
        using var stage = new TestStage(Device.Phone375);
        var isTriedAgain = false;
        StartTrouble.Tell(new IOException("No space left on device", 28), () => isTriedAgain = true);
        stage.Run(3);
        Assert.True(stage.HasText("No room left"));
        stage.Tap(text: "Try again");
        stage.Run(1);
        Assert.True(isTriedAgain);
        stage.TakeErrors();
    }
}
