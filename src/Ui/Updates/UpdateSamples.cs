using Lexaloo.App;

namespace Lexaloo.Ui;

internal static class UpdateSamples
{
    [Sample]
    public static void Available(ModelRoot root) => root.DialogManager.SpawnStandardDialog("UpdateAvailableDialog");

    [Sample]
    public static void Required(ModelRoot root) => root.DialogManager.SpawnStandardDialog("UpdateRequiredDialog");
}
