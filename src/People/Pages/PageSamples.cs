/*
 * Opens pages as samples: the terms, the help, and an address that is meant to have no page.
 */
namespace Lexaloo.People;

internal static class PageSamples
{
    [Sample]
    public static void Terms(ModelRoot root) => root.ShowTermsOfService();

    [Sample]
    public static void Help(ModelRoot root) => root.Find<ICustomerSupport>()!.ShowFAQ();

    /// <summary>
    /// The slash at the front sends `PageLoader` to the back end instead of the shipped files.
    /// </summary>
    [Sample]
    public static void Missing(ModelRoot root) =>
        root.DialogManager.ShowSettingsWebviewScreen(LocMain.SettingsHelpTitle, "/nothing", asPlayer: false);
}
