namespace Lexaloo.Board;

// What the player looks at on the way to the board: who plays, and what he chooses.
public sealed partial class GameboardEntryCoordinator
{
    private const float SecondsToMeet = 2;

    /// <summary>The player has seen who plays. Whoever closes that earlier has, too.</summary>
    private Task _whenMet = Task.CompletedTask;
    private TaskCompletionSource _read = new();

    /// <summary>The next one covers it, and the last one goes when the board lies behind it.</summary>
    public DialogController? Screen { get; private set; }

    /// <summary>The player reads on there.</summary>
    public void Show(DialogController screen)
    {
        var last = Screen;
        Screen = screen;
        if (last.IsNullOrClosed())
            KeepBoardClosed().DoNotAwait(Log<GameboardEntryCoordinator>.Instance);
        else
            Cover(last!, screen).DoNotAwait(Log<GameboardEntryCoordinator>.Instance);
    }

    /// <summary>For a screen on which two players meet that asks nothing, and goes by itself.</summary>
    public void AcceptGameInvite(DialogViewModelBase screen)
    {
        screen.StartRoutine(LetRead(_read));
        _whenMet = Task.WhenAny(_read.Task, Screen.UntilClosed());
        AcceptGameInvite();
    }

    /// <summary>The screen stays until the player is at the board of another game, or can't get there.</summary>
    public void LeadOn(Task way)
    {
        way.DoNotAwait(Log<GameboardEntryCoordinator>.Instance);
        _whenMet = Task.WhenAny(way);
        PostponeGame();
    }

    /// <summary>The player has read enough of such a screen, maybe before it has quite come.</summary>
    public void EndMeeting() => _read.TrySetResult();

    /// <returns>Whether the player has seen who plays, and goes on.</returns>
    public async Task<bool> HasMet()
    {
        await _whenMet;
        return !_isLeft;
    }

    /// <summary>So long the player can read it: what he can't see waits for him.</summary>
    private static IEnumerator<object?> LetRead(TaskCompletionSource read)
    {
        yield return Wait.Seconds(SecondsToMeet);
        read.TrySetResult();
    }

    private static async Task Cover(DialogController last, DialogController next)
    {
        await Task.WhenAny(next.WhenActive, next.WhenClosed);
        last.Close();
    }

    /// <summary>The pages on which the game was asked for stay until they are covered, by this one or by the board.</summary>
    private async Task CloseBehind(DialogController dialog, DialogBase[] before)
    {
        await Task.WhenAny(dialog.WhenActive, dialog.WhenClosed);
        var isCovered = dialog.Dialog?.Get<DialogBase>() is { IsPage: true };
        dialogManager.CloseEligibleDialogs(before.Where(one => isCovered || !one.IsPage), animateOut: true);
    }

    /// <summary>The player sees the end of the dialog, though the way to the board goes on behind it.</summary>
    private async Task KeepBoardClosed()
    {
        GameboardEntryDisabler.Disable(Board.GameboardEntryDisabler.StartOfGameDialog);
        while (Screen is { WhenGone.IsCompleted: false } screen)
            await screen.WhenGone;
        GameboardEntryDisabler.Enable(Board.GameboardEntryDisabler.StartOfGameDialog);
    }

    private async Task CloseOnceRead(DialogController? screen)
    {
        if (screen.IsNullOrClosed())
            return;
        await _whenMet;
        screen!.Close();
    }
}
