namespace Lexaloo.People;

/// <summary>Answers questions with pages of the game, and says to whom to write.</summary>
public sealed class HelpshiftManager : InjectableBase, ICustomerSupport
{
    /// <summary>The page that says how people talk with each other.</summary>
    public const string Rules = "rules";

    private readonly Func<DialogManager> _dialogs;
    private readonly string? _email;
    private readonly bool _hasOwnBackend;
    private readonly Func<string> _describe;
    private readonly string _questions;

    /// <param name="dialogs">Made later.</param>
    /// <param name="email">Of whoever answers; none for nobody.</param>
    /// <param name="hasOwnBackend">It is on this machine, and the player's letters with it.</param>
    /// <param name="describe">Says who writes, and from what.</param>
    /// <param name="questions">The page with the most frequent ones.</param>
    public HelpshiftManager(
        Func<DialogManager> dialogs,
        string? email,
        bool hasOwnBackend,
        Func<string> describe,
        string questions
    )
    {
        _questions = questions;
        (_dialogs, _email, _hasOwnBackend, _describe) = (dialogs, email, hasOwnBackend, describe);
        Init();
    }

    public bool HasConversation => !string.IsNullOrEmpty(_email);

    public Task ShowFAQ() => Open(_hasOwnBackend ? _questions : ShippedFiles.Elsewhere(_questions)).UntilClosed();

    public void ShowFAQSection(string section) => Open(section);

    public void ShowConversation()
    {
        if (!HasConversation)
            return;
        _dialogs().SpawnStandardDialog("SupportAddressDialog", Write, Copy, texts: [("email", _email)]);
    }

    private DialogController? Open(string section) =>
        _dialogs()
            .ShowSettingsWebviewScreen(
                section == Rules ? LocMain.ChatRules : LocMain.SettingsHelpTitle,
                section,
                asPlayer: false
            );

    private void Write()
    {
        if (!new DesktopSharingWrapper(_dialogs()).OpenEmailClient(_email!, "Lexaloo", $"\n\n{_describe()}"))
            Copy();
    }

    private void Copy() => Lightbox.Clipboard.Text = _email!;
}
