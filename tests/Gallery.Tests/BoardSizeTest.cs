using Lexaloo.Client.Gallery;
using Lightbox;

namespace Lexaloo.Tests.Gallery;

public class BoardSizeTest
{
    [Theory]
    [InlineData("ShortPhone375", 367)]
    [InlineData("Tablet768", 760)]
    public void The_board_takes_the_room_that_the_screen_has(string device, float side)
    {
        using var sample = new SampleStage(Device.Find(device)!, language: null);
        sample.Show("BoardSamples/Game");
        var board = sample.Stage.Find("Frame");
        Assert.Equal(new(side), board.Box!.Area.Size);
        Assert.Equal(side / 856, board.Find("Content")!.Place.LocalScale.X, 0.001f);
    }
}
