using System.Text.RegularExpressions;
using Lightbox;

namespace Lexaloo.Tests;

/// <summary>On an ordinary line nothing shows that something else replaces a moment later.</summary>
public sealed partial class FirstSightTest : IDisposable
{
    private readonly TestGame _game = new();

    public void Dispose()
    {
        SlowLine.Steady = null;
        _game.Dispose();
    }

    [Fact]
    public void A_new_player_sees_no_wheel_at_home_no_letter_for_a_picture_and_never_that_he_has_no_coins()
    {
        SlowLine.Seed = null;
        _game.Open();
        _game.Until(() => _game.Stage.CanTap("Guest"));
        var flashes = new HashSet<string>();
        _game.Stage.Passed += () =>
            flashes.UnionWith(StageDescription.Of(_game.Stage.Stage, hasTouches: false).Split('\n').Where(IsFlash));
        _game.Tap("Guest");
        _game.UntilHome();
        _game.Until(() => _game.Stage.HasText("100"));
        Assert.Empty(flashes);
    }

    [Theory]
    [InlineData(0.05)]
    [InlineData(1.5)]
    public void Who_has_games_finds_them_at_home_as_soon_as_it_shows(double way)
    {
        _game.BeginFirstGame();
        SlowLine.Steady = way;
        _game.Open();
        _game.Until(() => _game.Stage.CanTap("FriendsHomeTab"));
        Assert.True(_game.Stage.CanTapText("Hoot"));
    }

    private static bool IsFlash(string line) =>
        // The button that he has tapped may say that it takes a moment.
        line.Contains("pictures/spinner", StringComparison.Ordinal)
            && !line.Contains("/Guest/", StringComparison.Ordinal)
        || line.Contains("GamesPanel", StringComparison.Ordinal) && PictureOrCoins().IsMatch(line);

    [GeneratedRegex("/Letter  .*\"|Coins/Count  .*\"0\"")]
    private static partial Regex PictureOrCoins();
}
