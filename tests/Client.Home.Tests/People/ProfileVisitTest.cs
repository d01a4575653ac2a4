using System.Numerics;

namespace Lexaloo.Tests;

public sealed class ProfileVisitTest : IDisposable
{
    private readonly TestGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Whoever_comes_back_from_his_frames_finds_the_profile_where_he_left_it()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        _game.Tap("Bar/Profile");
        _game.Tap("Parts/YourThings");
        _game.Settle();
        _game.Stage.Drag("MyProfile/Page", new Vector2(0, 250));
        // It springs back from beyond its end.
        _game.Stage.Run(1);
        _game.Settle();
        var place = _game.Stage.Find("MyProfile/Contents").Box!.AnchoredPosition;
        Assert.True(place.Y > 0);
        _game.Tap("InventoryProfileFrames_02/Heading");
        _game.Until(() => _game.Stage.HasText("Frames") && !_game.Stage.HasText("Your profile"));
        _game.Settle();
        _game.Back();
        _game.Until(() => _game.Stage.HasText("Your profile"));
        _game.Settle();
        Assert.Equal(place, _game.Stage.Find("MyProfile/Contents").Box!.AnchoredPosition);
    }
}
