using Lexaloo.Board;

namespace Lexaloo.Events;

/// <summary>How the player leaves a puzzle, whichever it is.</summary>
internal static class PuzzleEnds
{
    /// <summary>Another day has begun, and another puzzle.</summary>
    public static async Task LeaveAtEndOfDay(this DialogViewModelBase screen)
    {
        if (ModelRoot.Instance!.DialogManager.SpawnDialogWithData<TimesUpBannerDialogViewModel>() is { } banner)
            await banner.WhenClosed;
        if (screen.IsAlive())
            screen.Close();
    }

    /// <summary>From a solved puzzle to what is offered next, and then home.</summary>
    public static async Task GoOn()
    {
        if (ModelRoot.Instance!.Find<IAfterTurnUIManager>() is not { } offers || !await offers.ShowDialog(GoHome))
            GoHome();
    }

    private static void GoHome() => ModelRoot.Instance!.DialogManager.CloseAllEligibleDialogs(animateOut: true);
}
