using Lexaloo.App;
using Lexaloo.Common.Localisation;
using Lexaloo.Ui;

namespace Lexaloo.People;

internal static class PageSamples
{
    [Sample]
    public static void Terms(ModelRoot root) => Show(root, "terms");

    [Sample]
    public static void Help(ModelRoot root) => Show(root, "help");

    [Sample]
    public static void Missing(ModelRoot root) => Show(root, "nothing");

    private static void Show(ModelRoot root, string page) =>
        root.DialogManager.ShowSettingsWebviewScreen(LocMain.Key("settings_title"), page, asPlayer: false);
}
