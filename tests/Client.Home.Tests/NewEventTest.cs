using System.Numerics;
using Lightbox;

namespace Lexaloo.Tests;

public sealed class NewEventTest : IDisposable
{
    // Some events begin on a Monday.
    private readonly TestGame _game = new(time: new(2027, 1, 18, 12, 0, 0, TimeSpan.Zero))
    {
        Device = Device.Tablet768,
    };

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_tag_that_stands_out_above_its_card_is_whole_among_the_games()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.Until(() => _game.Stage.Has("GamesPanel/WordWheelCard_02/New"));
        var tag = _game.Stage.Find("GamesPanel/WordWheelCard_02/New").Box!;
        var window = tag.Object.Above<Clip2D>()!.Object.Box!;
        Assert.InRange(window.ToLocal(tag.ToWorld(new Vector3(0, tag.Area.Top, 0))).Y, 0, window.Area.Top);
    }
}
