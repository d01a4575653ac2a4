namespace Lexaloo.Ui;

/// <summary>
/// A list without an end. Its entries are there several times, one round after the other, and whoever leaves the middle
/// round is moved back by a whole one, which nobody sees.
/// </summary>
public sealed class ScrollLoopPoolDriver : ScrollPoolDriver
{
    private const int Rounds = 3;

    public override int GetNumRepeatedContent() => Rounds;

    private protected override void OnPositionChanged()
    {
        if (Locked)
            return;
        // A jump is a further change of the position.
        if (FindJump() is var way and not 0)
            ScrollRect!.MoveTo(ScrollRect.Offset + way);
        else
            UpdateObjects();
    }

    private float FindJump()
    {
        if (
            ScrollRect!.CurrentState == LiteScrollRect.State.Disabled
            || DataLength == 0
            || GetPageLocations().Count != Length
        )
            return 0;
        var (first, last) = (StartOf(DataLength), StartOf(2 * DataLength));
        return ScrollRect.Offset > last ? first - last
            : ScrollRect.Offset < first ? last - first
            : 0;
    }
}
