using Lexaloo.Clubs;

namespace Lexaloo.Tests.Clubs;

/// <summary>What the player is writing in the puzzle of the day, while answers are on their way.</summary>
public sealed class PuzzleWritingTest : ClubsTest
{
    private GuildsDailyPuzzleManager Puzzle => App.Get<GuildsDailyPuzzleManager>();

    [Fact]
    public void Letters_stay_when_an_answer_comes_that_was_on_its_way_before_the_puzzle_was_opened()
    {
        var late = new TaskCompletionSource();
        App.Answers.Held = request =>
            request.RequestId == "get_guilds_daily_puzzle_users_current_game" ? late.Task : Task.CompletedTask;
        // Members get more for it, so it is asked for anew.
        Found("Anteaters");
        Wait(Puzzle.FetchOrCreateGameData());
        Write("ST");
        late.SetResult();
        App.Run(1);
        App.Until(() => App.Answers.Open == 0);
        Write("ARE");
        Assert.Equal("STARE", Puzzle.CurrentGame.CurrentGuess);
    }

    private void Write(string letters)
    {
        foreach (var letter in letters)
            Puzzle.AddLetterToGuess($"{letter}");
    }
}
