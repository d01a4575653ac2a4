/*
 * Loads a page through `PageLoader` and turns its blocks into the entries of a list. A press comes
 * back from `PageBlockViewModel` with its block, and its action goes out with the same address;
 * the answer is a whole page that takes the place of the one shown. One request runs at a time,
 * and the contact button, which is added here, is never sent.
 */
namespace Lexaloo.People;

/// <summary>Shows a page, and sends back which of its buttons and switches are pressed.</summary>
public sealed class SettingsWebviewViewModel : DialogViewModelBase
{
    private PageLoader? _pages;
    private string _address = "";
    private bool _asPlayer;

    /// <summary>Below the answers, for whoever hasn't found his.</summary>
    private PageBlock? _contact;

    public LocKey? HeaderKey { get; private set; }

    public IReadOnlyList<PageEntry> Entries { get; private set; } = [];

    /// <summary>An answer is on its way, and nothing else can be pressed.</summary>
    public bool IsLoading { get; private set; }

    /// <summary>There is nothing to show, but it can be tried again.</summary>
    public bool HasFailed { get; private set; }

    public void Reload() => Press(action: null);

    public void Press(PageBlock block)
    {
        // Must come before the action is sent, since the contact button's own action is only a
        // filler.
        if (block == _contact)
            ModelRoot.Find<ICustomerSupport>()?.ShowConversation();
        else
            Press(block.Action);
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out LocKey header, out _address, out _asPlayer))
            return;
        HeaderKey = header;
        // Set before the first `Reload`, as `Ask` appends it to each page that arrives. Its action
        // is empty rather than null, or `PageBlockViewModel` would ignore the press.
        if (
            (header == LocMain.SettingsHelpTitle || header == LocMain.ChatRules)
            && ModelRoot.Find<ICustomerSupport>()?.HasConversation == true
        )
            _contact = new()
            {
                Kind = new(PageBlockKind.Button),
                Text = LocMain.Text("support_title"),
                Action = "",
            };
        base.InitializeInternal(parent, data);
        _pages = new PageLoader(
            ModelRoot.Plenk.Get<IShippedFiles>(),
            new PageService(ModelRoot.Plenk.Get<IQSRService>())
        );
        Reload();
    }

    private void Press(string? action)
    {
        // A press during a request is dropped, not kept for later.
        if (!IsLoading)
            Ask(action).DoNotAwait(Log<SettingsWebviewViewModel>.Instance);
    }

    private async Task Ask(string? action)
    {
        SetState(isLoading: true, hasFailed: false);
        PageResponse? page = null;
        try
        {
            page = await _pages!.Load(_address, _asPlayer, action);
        }
        finally
        {
            // Runs even when loading throws, so that the page doesn't stay locked. Only a failed
            // load without an action sets `HasFailed`; after a failed press the old page is still
            // there to be used.
            if (this.IsAlive())
                SetState(isLoading: false, hasFailed: page is null && action is null);
        }
        // The dialog may have been closed while the answer was on its way.
        if (!this.IsAlive())
            return;
        if (page is not null)
        {
            // Drops empty places and blocks whose kind this version doesn't know, which
            // `PageEntry.Kind` couldn't give.
            var known = page.Blocks?.OfType<PageBlock>().Where(static block => block.Kind.IsValid);
            if (_contact is not null)
                known = (known ?? []).Append(_contact);
            Entries = [.. (known ?? []).Select(static block => new PageEntry(block))];
            NotifyPropertyChanged(nameof(Entries));
        }
        else if (action is not null && ModelRoot.LoginManager.IsLoggedIn.Value)
            ModelRoot.DialogManager.SpawnStandardErrorDialog();
    }

    private void SetState(bool isLoading, bool hasFailed)
    {
        (IsLoading, HasFailed) = (isLoading, hasFailed);
        NotifyPropertyChanged(nameof(IsLoading));
        NotifyPropertyChanged(nameof(HasFailed));
    }
}
