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

    /// <summary>They slide away meanwhile, and are back then.</summary>
    [Fact]
    public void The_helpers_fit_their_place_in_a_window_widened_while_a_part_of_the_board_is_seen_larger()
    {
        using var sample = new SampleStage(Device.Window1280 with { Width = 375, Height = 812 }, language: null);
        sample.Show("BoardSamples/Points");
        Display.SetSize(1280, 800, fullScreen: false);
        sample.Settle();
        var helpers = sample.Stage.Find("HelpersPlace/Helpers").Box!;
        Assert.Equal(helpers.Object.Parent!.Box!.Area.Size, helpers.Area.Size);
    }
}
