using Brisko.Core.Util;
using Brisko.Plenk.Services.Protection;
using Lexaloo.Backend;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Client;

/// <summary>Says once why the player is greeted like a new one: what couldn't be read, and where it lies.</summary>
internal static class SpoiledDataNotice
{
    private const string Told = "spoiled_data_told";

    /// <param name="backendFolder">None where the back end isn't the game's own.</param>
    /// <param name="playerFolder">Of the player's own files.</param>
    public static void Show(
        string? backendFolder,
        string playerFolder,
        PreferencesBase preferences,
        DialogManager dialogs
    )
    {
        (string Dialog, string? File)[] spoiled =
        [
            ("SpoiledDataDialog", backendFolder is null ? null : BackendProcess.SpoiledIn(backendFolder)),
            ("SpoiledAccountDialog", Host.Current.Accounts.Spoiled),
            ("SpoiledAccountDialog", SecretKeyFile.FindSpoiled(playerFolder)),
        ];
        var told = preferences.GetString(Told).Split('\n');
        // One explains enough, if several were spoiled at once.
        if (
            Array.Find(spoiled, one => one.File is not null && !told.Contains(one.File)) is not { File: { } file } first
        )
            return;
        var dialog = dialogs.SpawnStandardDialog(
            dialogs.GetStandardDialogDataForProtoId(first.Dialog) with
            {
                LocReplacements = new Dictionary<string, object?> { ["file"] = file },
            }
        );
        if (dialog is null)
            return;
        preferences.SetString(Told, string.Join('\n', spoiled.Select(static one => one.File).OfType<string>()));
        preferences.Save();
    }
}
