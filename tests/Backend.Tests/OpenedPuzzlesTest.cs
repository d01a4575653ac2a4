/*
 * Checks that OpenedPuzzles.TimeOf gives a time for a puzzle without a record only to a player who
 * joined before such records began.
 */
using Lexaloo.Backend;
using Lexaloo.Common.Identifiers;

namespace Lexaloo.Tests;

public sealed class OpenedPuzzlesTest
{
    [Fact]
    public async Task Only_who_played_before_the_notes_began_may_have_opened_a_puzzle_unnoticed()
    {
        var time = new ManualTime();
        using var backend = LocalBackend.Start(new BackendOptions { Clock = time, Content = TestContent.Backend });
        var day = DateOnly.FromDateTime(GameDay.Of(time.GetUtcNow()).UtcDateTime);
        // Sets the beginning of the notes to the start of the next game day. Ann joins before it,
        // and Ben, a day later by the clock, doesn't.
        backend.Do(call =>
            call.Data.Run($"insert into unnoted_puzzles values ({GameDay.Of(day).AddDays(1).ToUnixTimeSeconds()})")
        );
        using var ann = new Phone(backend);
        using var ben = new Phone(backend);
        var before = new HqxId(await ann.Play());
        time.Advance(TimeSpan.FromDays(1));
        var after = new HqxId(await ben.Play());
        Assert.Equal((true, false), (MayHaveOpened(before), MayHaveOpened(after)));

        bool MayHaveOpened(HqxId player)
        {
            long? opened = null;
            backend.Do(call =>
            {
                // TimeOf takes no player as an argument, so the call has to bear the right one
                // first.
                call.Player = player;
                opened = OpenedPuzzles.TimeOf(call, "crossword", day);
            });
            return opened is not null;
        }
    }
}
