using Brisko.Core.Util;
using Lexaloo.Backend;
using Lexaloo.Ui;

namespace Lexaloo.Client;

/// <summary>Says once why the player is greeted like a new one: his games couldn't be read, and where they lie.</summary>
internal static class SpoiledDataNotice
{
    private const string Told = "spoiled_data_told";

    /// <param name="folder">The back end's.</param>
    public static void Show(string folder, PreferencesBase preferences, DialogManager dialogs)
    {
        if (BackendProcess.SpoiledIn(folder) is not { } file || preferences.GetString(Told) == file)
            return;
        var dialog = dialogs.SpawnStandardDialog(
            dialogs.GetStandardDialogDataForProtoId("SpoiledDataDialog") with
            {
                LocReplacements = new Dictionary<string, object?> { ["file"] = file },
            }
        );
        if (dialog is null)
            return;
        preferences.SetString(Told, file);
        preferences.Save();
    }
}
