using Lexaloo.App;

namespace Lexaloo.Ui;

internal static class DialogSamples
{
    [Sample]
    public static void Error(ModelRoot root) => root.DialogManager.SpawnStandardErrorDialog();

    [Sample]
    public static void Question(ModelRoot root) =>
        root.DialogManager.SpawnStandardDialog(
            root.DialogManager.GetStandardDialogDataForProtoId("GenericErrorMessageDialog") with
            {
                SecondaryButtonVariant = ButtonVariant.SolidBorder,
            }
        );

    [Sample]
    public static void Banner(ModelRoot root) =>
        root.DialogManager.SpawnStandardDialog(
            root.DialogManager.GetStandardDialogDataForProtoId("GenericErrorMessageDialog") with
            {
                BannerText = "word_wheel_puzzle_done",
            }
        );

    [Sample]
    public static void Loading(ModelRoot root) =>
        root.DialogManager.SpawnDialogWithData<LoadingPageViewModel>(true, true);
}
