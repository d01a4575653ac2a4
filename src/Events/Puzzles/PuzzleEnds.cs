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

    /// <summary>From a solved puzzle to what is offered next, and then home.</summary>
    public static async Task GoOn(ModelRoot root)
    {
        if (root.Find<IAfterTurnUIManager>() is not { } offers || !await offers.ShowDialog(GoHome))
            GoHome();

        void GoHome() => root.DialogManager.CloseAllEligibleDialogs(animateOut: true);
    }
}
