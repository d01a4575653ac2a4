using Lexaloo.Board;

namespace Lexaloo.Events;

/// <summary>The day's opponent, for whoever waits for another one.</summary>
public sealed class MotdAfterTurnCardViewModel : AfterTurnCardViewModel
{
    /// <summary>To win with the day's opponent.</summary>
    public static IAssetRef<object>? BoxIcon => ModelRoot.MOTDUIManager.BoxIcon;

    protected override void Act(AfterTurnCellModel cell)
    {
        ModelRoot
            .MOTDUIManager.StartGame(cell.User!, GameCreateType.AtuxMotd)
            .DoNotAwait(Log<MotdAfterTurnCardViewModel>.Instance);
        Dialog?.HandleAfterTurnCellCtaPress();
    }
}
