using Lightbox;

namespace Lexaloo.Tests;

public sealed class BlockedAtHomeTest
{
    [Fact]
    public void Home_shows_no_game_with_somebody_blocked_from_its_first_frame()
    {
        var deed = Deeds.All.Single(static deed => deed.Name == "a blocked player");
        using var game = deed.MakeGame();
        deed.Begin(game);
        var games = new List<string>();
        game.Stage.Passed += () =>
            games.AddRange(
                StageDescription
                    .Of(game.Stage.Stage, hasTouches: false)
                    .Split('\n')
                    .Where(static line => line.Contains("GamesPanel", StringComparison.Ordinal))
            );
        deed.Tap(game);
        game.Until(() => games.Count > 0);
        Assert.DoesNotContain(games, static line => line.Contains("\"Ben\"", StringComparison.Ordinal));
    }
}
