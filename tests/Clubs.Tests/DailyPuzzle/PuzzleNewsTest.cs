using Lexaloo.Clubs;

namespace Lexaloo.Tests.Clubs;

public sealed class PuzzleNewsTest : ClubsTest
{
    private GuildsDailyPuzzleManager Puzzle => App.Get<GuildsDailyPuzzleManager>();

    [Fact]
    public void Members_are_told_of_each_puzzle_until_they_have_seen_that_it_waits()
    {
        App.Until(() => Puzzle.PuzzleFetched.Value);
        Assert.False(Puzzle.IsNews);
        Found("Anteaters");
        App.Until(() => Puzzle.IsNews);
        Puzzle.MarkSeen();
        Assert.False(Puzzle.IsNews);
        App.Skip(TimeSpan.FromDays(1));
        App.Run(2);
        App.Until(() => Puzzle.IsNews);
    }
}
