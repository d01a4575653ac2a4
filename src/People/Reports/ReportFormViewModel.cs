/*
 * Runs a report form from choosing categories to the answer of the back end. ShowCategories opens
 * the choice, whose changes come back through HandleCategoryChanged, and SubmitReport checks the
 * address, lets the derived class make the report and sends it through ReportingManager. Two flags
 * keep either step from running twice at once. Derived classes say whom it is about and count what
 * the player does, and must have their own state ready before they call InitializeInternal of this
 * class.
 */
using Brisko.Plenk.Services.Common;
using Lexaloo.Common.Text;

namespace Lexaloo.People;

/// <summary>Takes down what is wrong with somebody or something, and sends it.</summary>
public abstract class ReportFormViewModel : DialogViewModelBase, IUnfinished
{
    /// <summary>
    /// The status with which the back end answers when the reported player is no longer there; it
    /// picks a dialog of its own in Submit.
    /// </summary>
    private const int PlayerGone = 404;

    /// <summary>
    /// Holds the texts as shown, not their ids; ReportingManager looks up the ids when sending.
    /// </summary>
    private IReadOnlyList<string> _selectedCategories = [];
    private bool _isChoosing;
    private bool _isSending;

    [Set, RequireField]
    public TextField MoreInformationTextField { get; set; } = null!;

    [Set, RequireField]
    public TextField EmailTextField { get; set; } = null!;

    public abstract string ReportedName { get; }

    /// <summary>What was written, if the report is about that.</summary>
    public abstract string ReportedText { get; }

    public bool HasReportedText => ReportedText != "";

    /// <summary>What is chosen, in one text.</summary>
    public string SelectedAbuseCategories =>
        string.Join(", ", _selectedCategories.Order(StringComparer.CurrentCulture));

    public bool HasCategories => _selectedCategories.Count > 0;

    /// <summary>Says why nothing can be sent yet.</summary>
    public TooltipData MissingCategoryHint { get; private set; } = TooltipData.Hide;

    /// <summary>Somebody may want to ask back, unless it is about something too grave for that.</summary>
    public bool CanDisplayEmail => !ModelRoot.ReportingManager.ContainsSpecialCategory(_selectedCategories);

    public bool IsEmailInvalid { get; private set; }

    /// <summary>
    /// Stays true after a failed try, so the player can send again, and turns false once the report
    /// is taken.
    /// </summary>
    public bool CanSubmitReport => HasCategories && !IsSubmitSuccessful;

    /// <summary>The back end has the report, and there is nothing left to do.</summary>
    public bool IsSubmitSuccessful { get; private set; }

    /// <summary>
    /// A chosen category or a typed explanation makes it unfinished. An address alone doesn't, as
    /// the field may have been filled from the account.
    /// </summary>
    public bool IsUnfinished => !IsSubmitSuccessful && (HasCategories || MoreInformationTextField.Text != "");

    /// <summary>Says what is copied.</summary>
    public virtual LocKey KeptKey => LocMain.Key("report_kept");

    public virtual LocKey ThanksKey => LocMain.Key("report_thanks_body");

    protected abstract ReportServiceType ReportType { get; }

    public void ShowCategories()
    {
        if (!_isChoosing && !_isSending)
            Choose().DoNotAwait(Log<ReportFormViewModel>.Instance);
    }

    /// <summary>
    /// Takes the mark off as soon as the player types; the address is checked again only on the
    /// next try.
    /// </summary>
    public void EmailFieldChanged()
    {
        if (!IsEmailInvalid)
            return;
        IsEmailInvalid = false;
        NotifyPropertyChanged(nameof(IsEmailInvalid));
    }

    public void ShowWhatIsMissing()
    {
        MissingCategoryHint = TooltipData.Show();
        NotifyPropertyChanged(nameof(MissingCategoryHint));
    }

    public void SubmitReport()
    {
        if (CanSubmitReport && !_isSending)
            Submit().DoNotAwait(Log<ReportFormViewModel>.Instance);
    }

    /// <summary>
    /// Fetches the categories if needed, then waits until the choice, or the dialog saying that
    /// there are none, is closed. Until then further presses do nothing.
    /// </summary>
    private async Task Choose()
    {
        _isChoosing = true;
        try
        {
            if (ModelRoot.ReportingManager.IsCategoriesFetchNeeded)
            {
                using var wait = ModelRoot.DialogManager.Waits.Begin();
                await ModelRoot.ReportingManager.CheckAndFetchCategories();
            }
            // The player may have closed the form during the fetch, and then no dialog should open
            // over it.
            if (!this.IsAlive())
                return;
            // Asks for categories rather than for the success of the fetch: after a failed one,
            // those known from before still serve.
            var dialog = ModelRoot.ReportingManager.HasCategories
                ? ModelRoot.ReportingUIManager.ShowCategories(_selectedCategories, HandleCategoryChanged)
                : ModelRoot.DialogManager.SpawnStandardDialog("ReportReasonsMissingDialog", parent: this);
            await dialog.UntilClosed();
        }
        finally
        {
            // Also reached when the fetch fails with an exception or the form is gone, else the
            // choice could never be opened again.
            _isChoosing = false;
        }
    }

    private async Task Submit()
    {
        Track("click");
        // The field may still hold an address after a grave category has hidden it, so it is left
        // out here and isn't checked either.
        var email = CanDisplayEmail ? EmailTextField.Text.Trim() : "";
        if (email != "" && !StringUtils.IsValidEmail(email))
        {
            IsEmailInvalid = true;
            NotifyPropertyChanged(nameof(IsEmailInvalid));
            // Nothing has been sent and _isSending isn't set yet, so the player can correct the
            // address and press again.
            return;
        }
        var report = MakeReport();
        (report.Reason, report.Email) = (MoreInformationTextField.Text, email);
        _isSending = true;
        // Stays null if sending throws. The finally block then marks the report as not sent, and
        // the exception passes over the dialogs below.
        ServiceClientResult<EmptyResponse>? answer = null;
        try
        {
            answer = await ModelRoot.ReportingManager.SubmitForm(report, ReportType, _selectedCategories);
            if (answer.Verdict == Verdict.Taken)
                Track("success");
        }
        finally
        {
            _isSending = false;
            // The form may be closed while the report is on its way; the answer is still counted,
            // but a closed form is neither changed nor given a dialog.
            if (this.IsAlive())
            {
                IsSubmitSuccessful = answer?.Verdict == Verdict.Taken;
                NotifyPropertyChanged(nameof(CanSubmitReport));
                NotifyPropertyChanged(nameof(IsSubmitSuccessful));
            }
        }
        // A report that is neither taken nor refused yet is said to be on its way. Otherwise a
        // status of 404 says that the player is gone, and anything else is a plain failure.
        if (this.IsAlive() && !IsSubmitSuccessful)
            ModelRoot.DialogManager.SpawnStandardDialog(
                answer.Verdict == Verdict.Open ? "ReportOnItsWayDialog"
                    : answer.Response?.Status == PlayerGone ? "ReportedPlayerGoneDialog"
                    : "DSASubmitReportFailedErrorDialog",
                parent: this
            );
    }

    public void OnPrivacyPolicyClicked(string link) => ModelRoot.ShowPrivacyPolicy();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        // The base goes first, and the text field is filled after it.
        base.InitializeInternal(parent, data);
        EmailTextField.Text = ModelRoot.LoginManager.IrvoEmail ?? "";
        Track("view");
    }

    /// <summary>Whom and what it is about.</summary>
    protected abstract CreateReportParams MakeReport();

    /// <param name="action">"view", "click" or "success".</param>
    protected abstract void Track(string action);

    /// <summary>
    /// These properties are worked out from the selection, the address field among them, as a grave
    /// category hides it.
    /// </summary>
    private void HandleCategoryChanged(IReadOnlyList<string> selected)
    {
        _selectedCategories = selected;
        NotifyPropertyChanged(nameof(SelectedAbuseCategories));
        NotifyPropertyChanged(nameof(HasCategories));
        NotifyPropertyChanged(nameof(CanDisplayEmail));
        NotifyPropertyChanged(nameof(CanSubmitReport));
    }
}
