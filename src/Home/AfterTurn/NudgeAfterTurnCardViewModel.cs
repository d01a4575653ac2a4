/*
 * Reminds the opponent when its card is pressed, then lets the card linger for a moment before it
 * is hidden and removed from the dialog.
 */
using Lexaloo.Board;

namespace Lexaloo.Home;

/// <summary>An opponent takes long, and can be reminded. Then the card goes, and the others stay.</summary>
public sealed class NudgeAfterTurnCardViewModel : AfterTurnCardViewModel
{
    private const float RemoveCellDelayInSeconds = 1;

    public bool NudgePressed { get; private set; }

    protected override void Act(AfterTurnCellModel cell)
    {
        // The card stays pressable during the delay, and this keeps a second press from sending
        // another reminder.
        if (NudgePressed)
            return;
        NudgePressed = true;
        NotifyPropertyChanged(nameof(NudgePressed));
        GamesListGameCellViewModel.Remind(cell.Game!.Id!.Value).DoNotAwait(Log<NudgeAfterTurnCardViewModel>.Instance);
        StartRoutine(Leave(cell));
    }

    private IEnumerator<object?> Leave(AfterTurnCellModel cell)
    {
        yield return Wait.Seconds(RemoveCellDelayInSeconds);
        yield return Object.Get<ICellTweenController>()?.StartHideAnimation();
        Dialog?.RemoveItem(cell);
    }
}
