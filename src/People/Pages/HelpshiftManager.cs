namespace Lexaloo.People;

/// <summary>Answers questions with pages of the game, and says to whom to write.</summary>
public sealed class HelpshiftManager : InjectableBase, ICustomerSupport
{
    private const string Questions = "help";

    private readonly Func<DialogManager> _dialogs;
    private readonly string? _email;
    private readonly bool _hasOwnBackend;

    /// <param name="dialogs">Made later.</param>
    /// <param name="email">Of whoever answers; none for nobody.</param>
    /// <param name="hasOwnBackend">It is on this machine, and the player's letters with it.</param>
    public HelpshiftManager(Func<DialogManager> dialogs, string? email, bool hasOwnBackend)
    {
        (_dialogs, _email, _hasOwnBackend) = (dialogs, email, hasOwnBackend);
        Init();
    }

    public bool HasConversation => !string.IsNullOrEmpty(_email);

    public void ShowFAQ() => ShowFAQSection(_hasOwnBackend ? Questions : ShippedFiles.Elsewhere(Questions));

    public void ShowFAQSection(string section) =>
        _dialogs().ShowSettingsWebviewScreen(LocMain.SettingsHelpTitle, section, asPlayer: false);

    public void ShowConversation()
    {
        if (!HasConversation)
            return;
        _dialogs()
            .SpawnStandardDialog(
                _dialogs().GetStandardDialogDataForProtoId("SupportAddressDialog") with
                {
                    LocReplacements = new Dictionary<string, object?> { ["email"] = _email },
                    PrimaryCta = () => Lightbox.Clipboard.Text = _email!,
                }
            );
    }
}
