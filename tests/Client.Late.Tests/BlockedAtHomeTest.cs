using Lightbox;

namespace Lexaloo.Tests;

public sealed class BlockedAtHomeTest
{
    [Fact]
    public void Home_shows_no_game_with_somebody_blocked_from_its_first_frame()
    {
        using var game = new TestGame();
        PeopleDeeds.BeginWithBen(game);
        game.Back();
        game.UntilHome();
        // From here on nothing changes behind the board.
        game.AwaitAnswers();
        game.TapText("Ben");
        game.Tap("Header/Opponent/Avatar");
        game.Tap("OpponentProfile/Panel/Safety");
        game.TapText("Block");
        game.Until(() => game.Stage.CanTap("StandardDialog/Primary"));
        var games = new List<string>();
        game.Stage.Passed += () =>
            games.AddRange(
                StageDescription
                    .Of(game.Stage.Stage, hasTouches: false)
                    .Split('\n')
                    .Where(static line => line.Contains("GamesPanel", StringComparison.Ordinal))
            );
        game.Tap("StandardDialog/Primary");
        game.Until(() => games.Count > 0);
        Assert.DoesNotContain(games, static line => line.Contains("\"Ben\"", StringComparison.Ordinal));
    }
}
