using Lexaloo.App;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.People;

internal static class EditionSamples
{
    [Sample]
    public static void Welcome(ModelRoot root) => root.SkuMigrationUIManager.ShowMigrationCompleteDialog();

    /// <summary>As the games list of the first edition shows it.</summary>
    [Sample]
    public static void Invitation(ModelRoot root) =>
        DesignScreen
            .Show(Content.Load<SceneObject>("people/MigrationCell").WaitInPlace()!)
            .Get<Lexa1MigrationCellViewModel>()!
            .Initialize();
}
