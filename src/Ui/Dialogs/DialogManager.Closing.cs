using Brisko.Core.QLogger;
using Brisko.Core.Tasks;
using Lexaloo.Common.Scenes;
using Lexaloo.Common.Tasks;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Closes dialogs, one or many.</summary>
public sealed partial class DialogManager
{
    private static readonly TimeSpan LongestLeave = TimeSpan.FromSeconds(3);

    public void PopDialog(SceneObject dialog)
    {
        if (Find(dialog) is { } found)
            DialogStack.PopDialog(found);
    }

    public void DestroyDialogImmediately(SceneObject dialog)
    {
        if (Find(dialog) is { } found)
            DialogStack.DestroyDialogImmediately(found);
    }

    /// <summary>Closes what may be closed without the player, and keeps such dialogs from coming.</summary>
    public void CloseAllEligibleDialogs(bool animateOut)
    {
        CloseEligibleDialogs(DialogStack.AllDialogs, animateOut);
        foreach (var request in _pending.ToArray())
        {
            if (
                request is
                {
                    Status: DialogSpawnStatus.Loading,
                    IsEmbedded: false,
                    ProtoDialog.EligibleToBeAutomaticallyClosed: true
                }
            )
            {
                request.IsLeft = IsLedOn.Value;
                request.SetAndNotifyCancelled();
            }
        }
    }

    /// <summary>The same for some that are open. Others may come, and what is on its way out goes on.</summary>
    public void CloseEligibleDialogs(IEnumerable<DialogBase> dialogs, bool animateOut)
    {
        foreach (var dialog in dialogs.ToArray())
        {
            if (
                !dialog.IsAlive()
                || dialog.IsEmbedded
                || !dialog.IsEligibleToBeAutomaticallyClosed
                || dialog.DialogState.Value >= DialogLifecycle.AnimatingOut
            )
                continue;
            dialog.IsLeft = IsLedOn.Value || dialog.IsPassed;
            if (animateOut)
                Leave(dialog).DoNotAwait(Log<DialogManager>.Instance);
            else
                dialog.DestroyDialogImmediately();
        }
    }

    /// <summary>
    /// For who is led elsewhere: what he was asked here is as after the back key, and what he was told here comes again once he
    /// is back. What a page waits for ends with that.
    /// </summary>
    public void LeaveMessages()
    {
        foreach (var dialog in DialogStack.OpenDialogs().ToArray())
        {
            if (dialog.ViewModel is not StandardDialogViewModel { Data.DisableClose: false } message)
                continue;
            dialog.IsDismissed = message.IsQuestion;
            dialog.IsLeft =
                message is { IsQuestion: false, Data.ClosesWithAnswer: false }
                && (message.Data.OnClose is null || !DialogStack.OpenDialogs().Any(static one => one.IsPage));
            dialog.Pop();
            if (dialog.IsLeft)
                ShowAgain(message.Data, dialog.Deed).DoNotAwait(Log<DialogManager>.Instance);
        }
    }

    public void ForceCloseAllDialogs() => Close(Where(static _ => true));

    /// <summary>
    /// For who logs out. One dialog closes after the other, and what doesn't leave by itself is taken away. Nothing that was
    /// put off comes any more.
    /// </summary>
    public async Task ForceCloseAllDialogsAsync()
    {
        DropPutOff();
        foreach (var dialog in Where(static _ => true))
            if (!await TryClose(dialog))
                dialog.DestroyDialogImmediately();
    }

    /// <param name="except">What the player reads on his way.</param>
    public void CloseAllNonSecondaryScreenDialogs(SceneObject? except = null) =>
        Close(Covering.Where(dialog => dialog.Object != except));

    public Task CloseAllNonEmbeddedDialogsAsync()
    {
        var dialogs = Where(static dialog => !dialog.IsEmbedded);
        Close(dialogs);
        return Task.WhenAll(dialogs.Select(WhenGone));
    }

    /// <summary>No open or coming dialog needs the player to close it.</summary>
    public bool CanCloseAllOpenDialogs() =>
        DialogStack.AllDialogs.All(static dialog => dialog.IsEmbedded || dialog.IsEligibleToBeAutomaticallyClosed)
        && _pending.All(static request => request.ProtoDialog.EligibleToBeAutomaticallyClosed);

    internal void Close(IEnumerable<DialogBase> dialogs)
    {
        foreach (var dialog in dialogs)
            Leave(dialog).DoNotAwait(Log<DialogManager>.Instance);
    }

    /// <summary>All that lie over the main screen, and are no part of it.</summary>
    internal DialogBase[] Covering => Where(static dialog => dialog.IsOverlay);

    /// <summary>Whoever is led elsewhere has read first that he waits.</summary>
    private async Task Leave(DialogBase dialog)
    {
        if (dialog.ViewModel is LoadingPageViewModel)
            await Waits.WhenRead;
        // A tap that was on its way as it came leads him on, and he hasn't read it.
        dialog.IsLeft |= dialog is { IsEligibleToBeAutomaticallyClosed: true, IsPassed: true };
        dialog.Pop();
    }

    private static async Task<bool> TryClose(DialogBase dialog)
    {
        try
        {
            dialog.Pop();
            await Task.WhenAny(WhenGone(dialog), TaskUtil.Delay(LongestLeave));
        }
        catch (Exception e)
        {
            Log<DialogManager>.Error(e, "{0} can't close", GameHelper.TraceSource(dialog.Object));
        }
        return !dialog.IsAlive();
    }

    private static Task WhenGone(DialogBase dialog)
    {
        var gone = new TaskCompletionSource();
        if (dialog.IsAlive())
            dialog.Gone += gone.SetResult;
        else
            gone.SetResult();
        return gone.Task;
    }

    private static DialogBase? Find(SceneObject dialog)
    {
        if (dialog.Get<DialogBase>() is { } found)
            return found;
        Log<DialogManager>.Error("{0} is no dialog", GameHelper.TraceSource(dialog));
        return null;
    }

    private DialogBase[] Where(Func<DialogBase, bool> condition) => [.. DialogStack.AllDialogs.Where(condition)];
}
