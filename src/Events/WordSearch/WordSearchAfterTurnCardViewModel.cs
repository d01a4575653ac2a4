using Lexaloo.Board;

namespace Lexaloo.Events;

/// <summary>The day's word search, for whoever waits for others.</summary>
public sealed class WordSearchAfterTurnCardViewModel : AfterTurnCardViewModel
{
    protected override void Act(AfterTurnCellModel cell)
    {
        Dialog?.HandleAfterTurnCellCtaPress();
        ModelRoot.WordSearchUIManager.ShowWordSearchScreen().DoNotAwait(Log<WordSearchAfterTurnCardViewModel>.Instance);
    }
}
