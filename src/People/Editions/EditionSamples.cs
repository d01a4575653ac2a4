using Lexaloo.App;
using Lexaloo.Ui;

namespace Lexaloo.People;

internal static class EditionSamples
{
    [Sample]
    public static void Welcome(ModelRoot root) => root.SkuMigrationUIManager.ShowMigrationCompleteDialog();
}
