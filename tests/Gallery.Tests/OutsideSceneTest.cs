using Lexaloo.Client.Gallery;
using Lightbox;

namespace Lexaloo.Tests.Gallery;

/// <summary>The scene that leads through what no player of this machine has.</summary>
public sealed class OutsideSceneTest
{
    [Theory]
    [InlineData("Invite a friend", "Copy the link")]
    [InlineData("Share the profile", "Copy the link")]
    [InlineData("Bring friends", "Invite a friend")]
    [InlineData("Connect the network", "Connect")]
    [InlineData("See offers", "20 coins are yours")]
    [InlineData("Buy in the browser", "It’s yours!")]
    [InlineData("See the subscription", "End subscription")]
    [InlineData("Quicken the days", "Got it")]
    [InlineData("Ask for consent", "Continue")]
    [InlineData("Choose who knows", "The counter")]
    public void Each_button_opens_its_flow(string button, string shown)
    {
        using var sample = new SampleStage(
            Device.Phone375,
            "en",
            outside: new Outside(Enum.GetValues<Door>().Where(static door => door != Door.FirstEdition))
        );
        sample.Show("GallerySamples/Outside");
        sample.Stage.Tap(text: button);
        sample.Settle();
        Assert.True(sample.Stage.HasText(shown), sample.Stage.Describe());
    }
}
