using Brisko.Core.QLogger;
using Brisko.Plenk.Services.Common;
using Lexaloo.Common.Tasks;

namespace Lexaloo.Ui;

public static class DialogManagerExtensions
{
    /// <param name="dialogCmsKey">The row that says what the dialog shows.</param>
    /// <param name="texts">What its texts name.</param>
    public static DialogController? SpawnStandardDialog(
        this DialogManager dialogManager,
        string dialogCmsKey,
        Action? primaryCtaCallback = null,
        Action? secondaryCtaCallback = null,
        Action? onCloseCallback = null,
        ViewModelBase? parent = null,
        (string Name, object? Value)[]? texts = null
    ) =>
        dialogManager.SpawnStandardDialog(
            dialogManager.GetStandardDialogDataForProtoId(dialogCmsKey) with
            {
                LocReplacements = (texts ?? []).ToDictionary(static text => text.Name, static text => text.Value),
                PrimaryCta = primaryCtaCallback,
                SecondaryCta = secondaryCtaCallback,
                OnClose = onCloseCallback,
            },
            parent
        );

    public static DialogController? SpawnStandardDialog(
        this DialogManager dialogManager,
        StandardDialogData dialogData,
        ViewModelBase? parent = null
    ) => dialogManager.SpawnDialogWithData<StandardDialogViewModel>(parent, [dialogData]);

    /// <summary>Asks, and waits for the answer.</summary>
    /// <returns>Whether the player took the first way or the second; null when he just closed the dialog.</returns>
    public static async Task<bool?> Ask(
        this DialogManager dialogManager,
        string dialogCmsKey,
        params (string Name, object? Value)[] texts
    )
    {
        bool? answer = null;
        var dialog = dialogManager.SpawnStandardDialog(
            dialogCmsKey,
            () => answer = true,
            () => answer = false,
            texts: texts
        );
        await dialog.UntilClosed();
        return answer;
    }

    /// <summary>Says that something didn't work, for what nobody has thought of. A refusal has a reason, which the player reads.</summary>
    public static DialogController? SpawnStandardErrorDialog(this DialogManager dialogManager)
    {
        Log<StandardDialogViewModel>.Warn("Spawning StandardError");
        return dialogManager.SpawnStandardDialog("GenericErrorMessageDialog");
    }

    /// <summary>The same, or that nobody knows yet whether it worked.</summary>
    public static DialogController? SpawnFailureDialog(this DialogManager dialogManager, bool isKnown) =>
        isKnown ? dialogManager.SpawnStandardErrorDialog() : dialogManager.SpawnStandardDialog("NoAnswerDialog");

    /// <summary>The same for who fetches the answer. What he was told goes when it is there.</summary>
    public static DialogController? SpawnFailureDialog(this DialogManager dialogManager, Task known)
    {
        var dialog = dialogManager.SpawnFailureDialog(known.IsCompleted);
        if (dialog is not null && !known.IsCompleted)
            CloseAfter(dialog, known).DoNotAwait(Log<StandardDialogViewModel>.Instance);
        return dialog;
    }

    /// <summary>Says what became of something the player did. What was taken shows by itself.</summary>
    /// <param name="refused">The row of a dialog that knows better why it didn't work.</param>
    /// <param name="isSeen">The screen shows by itself why it was refused: somebody was faster, or its time is over.</param>
    public static DialogController? SpawnVerdictDialog(
        this DialogManager dialogManager,
        Verdict verdict,
        string? refused = null,
        bool isSeen = false
    ) =>
        verdict switch
        {
            Verdict.Taken or Verdict.Explained => null,
            Verdict.Open => dialogManager.SpawnStandardDialog("OnItsWayDialog"),
            _ when isSeen => null,
            _ when refused is not null => dialogManager.SpawnStandardDialog(refused),
            _ => dialogManager.SpawnStandardErrorDialog(),
        };

    /// <summary>Asks by a dialog that calls its last argument when the player agrees.</summary>
    /// <returns>Whether he has agreed, once he has closed it.</returns>
    public static async Task<bool> Ask<T>(this DialogManager dialogManager, params object?[] data)
        where T : DialogViewModelBase
    {
        var isAgreed = false;
        var agree = () =>
        {
            isAgreed = true;
        };
        await dialogManager.SpawnDialogWithData<T>([.. data, agree]).UntilClosed();
        return isAgreed;
    }

    /// <summary>Ends when the player has closed it, and at once if it didn't open.</summary>
    public static Task UntilClosed(this DialogController? controller) => controller?.WhenClosed ?? Task.CompletedTask;

    private static async Task CloseAfter(DialogController dialog, Task known)
    {
        await known;
        dialog.Close();
    }

    public static bool IsNullOrClosed(this DialogController? controller) => controller?.IsClosed != false;
}
