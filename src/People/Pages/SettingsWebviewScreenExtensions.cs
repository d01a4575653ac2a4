namespace Lexaloo.People;

public static class SettingsWebviewScreenExtensions
{
    /// <summary>
    /// Shows a page of the game or of the connected back end. Every other address opens in the system's browser, and never
    /// learns who the player is.
    /// </summary>
    /// <param name="asPlayer">Whether the back end is told who asks.</param>
    /// <returns>None when the game itself has nothing to show.</returns>
    public static DialogController? ShowSettingsWebviewScreen(
        this DialogManager dialogs,
        LocKey header,
        string? address,
        bool asPlayer
    )
    {
        if (string.IsNullOrEmpty(address))
            return dialogs.SpawnStandardErrorDialog();
        if (!address.Contains(':'))
            return dialogs.SpawnDialogWithData<SettingsWebviewViewModel>(header, address, asPlayer);
        Host.OpenAddress(address);
        return null;
    }
}
