using Brisko.Core.QLogger;

namespace Lexaloo.Ui;

public static class DialogManagerExtensions
{
    /// <param name="dialogCmsKey">The row that says what the dialog shows.</param>
    public static DialogController? SpawnStandardDialog(
        this DialogManager dialogManager,
        string dialogCmsKey,
        Action? primaryCtaCallback = null,
        Action? secondaryCtaCallback = null,
        Action? onCloseCallback = null,
        ViewModelBase? parent = null
    ) =>
        dialogManager.SpawnStandardDialog(
            dialogManager.GetStandardDialogDataForProtoId(dialogCmsKey) with
            {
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

    /// <summary>Says that something didn't work, where nothing better can be said.</summary>
    public static DialogController? SpawnStandardErrorDialog(this DialogManager dialogManager)
    {
        Log<StandardDialogViewModel>.Warn("Spawning StandardError");
        return dialogManager.SpawnStandardDialog("GenericErrorMessageDialog");
    }

    public static bool IsNullOrClosed(this DialogController? controller) => controller?.IsClosed != false;
}
