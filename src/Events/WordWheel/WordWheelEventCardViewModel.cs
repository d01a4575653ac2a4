namespace Lexaloo.Events;

/// <summary>The word wheels on the events' tab.</summary>
public sealed class WordWheelEventCardViewModel : EventCarouselSectionViewModel
{
    public string News => LocMain.Text("mode_progress", WordWheel.NumComplete, WordWheel.Puzzles.Count);

    protected override long EndsAt => WordWheel.EventEndsAt;

    private static WordWheelManager WordWheel => ModelRoot.WordWheelManager;

    protected override void Open() =>
        ModelRoot
            .WordWheelUIManager.ShowWordWheelDialog(isEndOfPuzzle: false)
            .DoNotAwait(Log<WordWheelEventCardViewModel>.Instance);
}
