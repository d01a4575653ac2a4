using Lexaloo.Board;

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

    /// <summary>From a solved puzzle to what is offered next, and then home. What the player has chosen there stays open.</summary>
    public static async Task GoOn(ModelRoot root)
    {
        var puzzle = root.DialogManager.DialogStack.AllDialogs.ToArray();
        if (root.Find<IAfterTurnUIManager>() is not { } offers || !await offers.ShowDialog(GoHome))
            GoHome();

        void GoHome() => root.DialogManager.CloseEligibleDialogs(puzzle, animateOut: true);
    }
}
