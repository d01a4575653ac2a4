using Lexaloo.App;

namespace Lexaloo.Ui;

internal static class UpdateSamples
{
    [Sample]
    public static void Available(ModelRoot root) => Show(root, isSoftUpdate: true);

    [Sample]
    public static void Required(ModelRoot root) => Show(root, isSoftUpdate: false);

    private static void Show(ModelRoot root, bool isSoftUpdate) =>
        root.DialogManager.SpawnDialogWithData<ForceUpdateWindowViewModel>(isSoftUpdate);
}
