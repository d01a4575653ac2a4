/*
 * Opens the dialogs and the cell of the move between editions directly, each from a method marked
 * as a sample, without first asking ShouldShowMigrationDialog. The invitations by dialog differ
 * only in the dialog's name, which the private Invite hands to the UI manager.
 */
namespace Lexaloo.People;

internal static class EditionSamples
{
    /// <summary>
    /// Which of the two greetings appears depends on ShouldIncentivize at that moment, and the call
    /// counts an install.
    /// </summary>
    [Sample]
    public static void Welcome(ModelRoot root) => root.SkuMigrationUIManager.ShowMigrationCompleteDialog();

    /// <summary>As the games list of the first edition shows it.</summary>
    [Sample]
    public static void Invitation(ModelRoot root) =>
        DesignScreen
            .Show(Content.Load<SceneObject>("people/MigrationCell").WaitInPlace()!)
            .Get<Lexa1MigrationCellViewModel>()!
            .Initialize();

    [Sample]
    public static void InviteWithPresent(ModelRoot root) => Invite(root, "SkuMigrationIncentDialog");

    [Sample]
    public static void Invite(ModelRoot root) => Invite(root, "SkuMigrationNonIncentDialog");

    [Sample]
    public static void InviteWithAds(ModelRoot root) => Invite(root, "SkuMigrationNonIncentAdsDialog");

    [Sample]
    public static void InviteBack(ModelRoot root) => Invite(root, "SkuMigrationReversionDialog");

    private static void Invite(ModelRoot root, string dialog) => root.SkuMigrationUIManager.ShowMigrationDialog(dialog);
}
