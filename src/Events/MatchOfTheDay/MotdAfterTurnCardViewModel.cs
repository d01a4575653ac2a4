using Lexaloo.Board;

namespace Lexaloo.Events;

/// <summary>The day's opponent, for whoever waits for another one.</summary>
public sealed class MotdAfterTurnCardViewModel : AfterTurnCardViewModel
{
    protected override void Act(AfterTurnCellModel cell)
    {
        ModelRoot
            .MOTDUIManager.StartGame(cell.User!, GameCreateType.AtuxMotd)
            .DoNotAwait(Log<MotdAfterTurnCardViewModel>.Instance);
        Dialog?.HandleAfterTurnCellCtaPress();
    }
}
