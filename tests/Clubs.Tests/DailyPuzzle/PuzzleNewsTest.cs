/*
 * Checks when the daily puzzle counts as news for club members, and when a player without a club
 * is reminded that he may play again. Both tests drive the puzzle manager directly and move time
 * on with Skip, then let the app run so that it notices the new day.
 */
using Lexaloo.Clubs;
using Lexaloo.Common.Time;
using Lexaloo.Game;
using Lexaloo.Ui;

namespace Lexaloo.Tests.Clubs;

public sealed class PuzzleNewsTest() : ClubsTest(content: TestContent.PuzzleWait)
{
    private GuildsDailyPuzzleManager Puzzle => App.Get<GuildsDailyPuzzleManager>();

    [Fact]
    public void Members_are_told_of_each_puzzle_until_they_have_seen_that_it_waits()
    {
        App.Until(() => Puzzle.PuzzleFetched.Value);
        // The puzzle is already fetched here, so it is the missing club that keeps it from being
        // news.
        Assert.False(Puzzle.IsNews);
        Found("Anteaters");
        App.Until(() => Puzzle.IsNews);
        Puzzle.MarkSeen();
        Assert.False(Puzzle.IsNews);
        App.Skip(TimeSpan.FromDays(1));
        App.Run(2);
        App.Until(() => Puzzle.IsNews);
    }

    [Fact]
    public void Who_has_no_club_is_reminded_when_he_may_play_again_though_he_looks_in_before()
    {
        App.Get<FeatureProgressionManager>().OverrideUnlockFeature(MilestoneFeatureNames.Clubs);
        _ = App.Get<GuildsDailyPuzzleNews>();
        App.Until(() => Puzzle.CanPlay);
        App.Wait(Puzzle.FetchOrCreateGameData());
        foreach (var letter in Puzzle.CurrentGame.Word)
            Puzzle.AddLetterToGuess($"{letter}");
        App.Wait(Puzzle.SubmitCurrentGuess());
        // Worked out before time is skipped, as the moment in server seconds when the cooldown
        // ends. The reminder must still name it after the next puzzle has come.
        var free = TimeUtils.ServerUnix() + Puzzle.NonMemberCooldownRemainingSeconds;

        // One second past the end of the solved puzzle brings a new, unfinished one while the
        // cooldown still runs.
        App.Skip(TimeSpan.FromSeconds(Puzzle.TimeLeftSeconds + 1));
        App.Run(2);
        App.Until(() => Puzzle is { WaitsForClub: true, CurrentGame.IsComplete: false });
        App.Run(1);
        // The earliest reminder counts, with five seconds' leeway for time that passes during the
        // test.
        Assert.Equal(free, Reminders.Min(), 5.0);
    }

    private IEnumerable<double> Reminders =>
        from reminder in App.Get<LocalNotificationManager>().Model.Reminders
        where reminder.Identifier.Feature == LocalNotificationFeature.ClubDailyPuzzle
        select (double)reminder.Date;
}
