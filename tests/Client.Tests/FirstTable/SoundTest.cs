namespace Lexaloo.Tests.FirstTable;

public sealed class SoundTest : IDisposable
{
    private readonly PlayedTable _table = new("FRIENDS" + "RAINOUT");

    public void Dispose() => _table.Dispose();

    [Fact]
    public void Whatever_happens_at_the_table_is_heard()
    {
        Hear("button-tap", "button-tap", "button-tap", "button-tap");

        _table.Lay("F", 5, 5);
        _table.Lay("R", 6, 5);
        Hear("tile-drop", "tile-drop", "tile-pick-up", "tile-pick-up");
        _table.Stage.Tap("Play");
        Hear("button-tap", "invalid-word");
        // Both tiles make one sound.
        _table.Stage.Tap("TakeBack");
        Hear("button-tap", "tile-drop");
        _table.Settle();
        _table.Stage.Tap("Shuffle");
        Hear("button-tap", "shuffle");

        _table.PlayBestMove();
        Assert.Contains("sounds/bonus-word", _table.Stage.TakeSounds());
        _table.Stage.Tap("Swap");
        Hear("button-tap", "error");
        _table.AwaitOpponent();
        Hear("opponent-move");

        _table.Stage.Tap("More");
        _table.Settle();
        Hear("button-tap", "dialog-open");
        _table.Stage.Tap("Resign");
        _table.Settle();
        Hear("dialog-close", "dialog-open");
        _table.Stage.Tap("Yes");
        _table.Stage.RunUntil(() => _table.IsOver);
        Hear("dialog-close", "dialog-open", "game-lost");
    }

    private void Hear(params string[] sounds) =>
        Assert.Equal(sounds.Select(sound => $"sounds/{sound}"), _table.Stage.TakeSounds().Order());
}
