/*
 * Counts the showing of the question, sends a yes through EmailOptInUIManager under a loading
 * page, and closes with a banner when that succeeds. After a failure the dialog stays open with
 * IsError set, so the player can tap again.
 */
namespace Lexaloo.People;

/// <summary>News by mail?</summary>
public sealed class EmailOptInDialogViewModel : DialogViewModelBase
{
    private bool _playerTappedCta;

    /// <summary>The last attempt to say yes failed.</summary>
    public bool IsError { get; private set; }

    public void OnEmailOptInClicked() => OptIn().DoNotAwait(Log<EmailOptInDialogViewModel>.Instance);

    public override void WillClose()
    {
        // OptIn sets the flag before it waits, so neither its own Close nor a closing during the
        // request is counted as a refusal.
        if (!_playerTappedCta)
            EmailOptInTaxonomy.TrackPlayerClosedEmailOptIn();
        base.WillClose();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        EmailOptInTaxonomy.TrackEmailOptInShown();
    }

    private async Task OptIn()
    {
        _playerTappedCta = true;
        IsError = !await ModelRoot
            .EmailOptInUIManager.SetEmailOptInStatus(true)
            .WrapWithLoadingPage(ModelRoot.DialogManager);
        EmailOptInTaxonomy.TrackPlayerOptedInToEmail();
        // The player may have left the dialog during the request; then there is nothing to update,
        // and no banner comes.
        if (!this.IsAlive())
            return;
        if (IsError)
        {
            NotifyPropertyChanged(nameof(IsError));
            return;
        }
        Close();
        new StandardInlineNotificationConfig
        {
            MessageLocKey = "email_opt_in_banner_message",
            Rank = BannerRank.Answer,
        }.Show();
    }
}
