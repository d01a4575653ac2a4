using Lexaloo.Board;

namespace Lexaloo.Events;

/// <summary>The day's crossword, for whoever waits for others.</summary>
public sealed class CrosswordsAfterTurnCardViewModel : AfterTurnCardViewModel
{
    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        if (data is [AfterTurnCellModel cell, ..])
            AfterTurnTaxonomy.TrackCellView(cell);
    }

    protected override void Act(AfterTurnCellModel cell)
    {
        Dialog?.HandleAfterTurnCellCtaPress();
        ModelRoot
            .CrosswordsUIManager.BeginCrosswordPuzzleScreenEntryFlowAsync()
            .DoNotAwait(Log<CrosswordsAfterTurnCardViewModel>.Instance);
    }
}
