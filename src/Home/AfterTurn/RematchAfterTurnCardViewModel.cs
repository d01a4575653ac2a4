using Lexaloo.Board;

namespace Lexaloo.Home;

/// <summary>A game that has ended can be followed by another.</summary>
public sealed class RematchAfterTurnCardViewModel : AfterTurnCardViewModel
{
    protected override void Act(AfterTurnCellModel cell)
    {
        ModelRoot
            .Find<IGameUIManager>()
            ?.StartRematchFlow(cell.Game!, GameCreateType.AtuxRematch)
            .DoNotAwait(Log<RematchAfterTurnCardViewModel>.Instance);
        Dialog?.HandleAfterTurnCellCtaPress();
    }
}
