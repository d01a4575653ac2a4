/*
 * Plays through a game and checks after each step which sounds the stage was asked for. Each look
 * takes the sounds away, so a step hears only what came since the last one, and the order of the
 * steps matters.
 */
namespace Lexaloo.Tests.Board;

public sealed class SoundTest : IDisposable
{
    private readonly PlayedBoard _board = new("FRIENDS" + "RAINOUT");

    public void Dispose() => _board.Dispose();

    [Fact]
    public void Whatever_happens_at_the_board_is_heard()
    {
        Hear("tile-load-7");
        _board.Lay("F", 7, 7);
        _board.Lay("R", 8, 7);
        // Two tiles were laid, each picked up and dropped.
        Hear("tile-drop", "tile-drop", "tile-pick-up", "tile-pick-up");
        _board.Tap("Play");
        Hear("button-tap", "invalid-word");
        _board.Tap("Primary", "TakeBack");
        Hear("button-tap", "button-tap", "recall-short");
        _board.Tap("Shuffle");
        Hear("button-tap", "shuffle");

        _board.PlayBestMove();
        _board.UntilIdle();
        var sounds = _board.Stage.TakeSounds();
        // The best move brings other sounds too, so only these two are looked for.
        Assert.Contains("sounds/meld-7", sounds);
        Assert.Contains("sounds/celebrate-tiles", sounds);
        _board.Answer();
        _board.UntilIdle();
        Hear("meld-7");

        _board.Tap("More");
        Hear("button-tap", "dialog-open");
        _board.Tap("Resign", "Primary");
        _board.Stage.RunUntil(() => _board.IsOver);
        _board.Stage.Run(1);
        Hear("button-tap", "button-tap", "dialog-open", "game-lost");
    }

    /// <summary>
    /// What was heard is sorted, so callers must name the sounds in alphabetical order, with
    /// repeats; when each was played is not checked.
    /// </summary>
    private void Hear(params string[] sounds) =>
        Assert.Equal(sounds.Select(static sound => $"sounds/{sound}"), _board.Stage.TakeSounds().Order());
}
