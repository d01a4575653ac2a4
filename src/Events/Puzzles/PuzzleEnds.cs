using Lexaloo.Board;
using Lexaloo.Common.Observables;

namespace Lexaloo.Events;

/// <summary>How the player leaves a puzzle, whichever it is.</summary>
internal static class PuzzleEnds
{
    /// <summary>Another day has begun, and another puzzle.</summary>
    public static async Task LeaveAtEndOfDay(this DialogViewModelBase screen, DialogManager dialogs)
    {
        await dialogs.SpawnDialogWithData<TimesUpBannerDialogViewModel>().UntilClosed();
        if (screen.IsAlive())
            screen.Close();
    }

    /// <summary>From a solved puzzle to what is offered next, and then home, once nothing that he has chosen there is open.</summary>
    public static async Task GoOn(ModelRoot root)
    {
        var dialogs = root.DialogManager;
        var puzzle = dialogs.DialogStack.AllDialogs.ToArray();
        if (root.Find<IAfterTurnUIManager>() is not { } offers || !await offers.ShowDialog(Leave))
            Leave();

        void Leave() => GoHome().DoNotAwait(Log<DialogManager>.Instance);

        async Task GoHome()
        {
            // The way home closes whatever lies over the puzzle.
            await dialogs.DialogStack.TopDialog.WhenValueIsAsync(top => top is null || puzzle.Contains(top));
            dialogs.CloseEligibleDialogs(puzzle, animateOut: true);
        }
    }
}
