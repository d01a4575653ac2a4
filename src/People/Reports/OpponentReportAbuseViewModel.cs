using Lexaloo.Common.Text;

namespace Lexaloo.People;

/// <summary>Takes down what is wrong with a name, a picture or a message, and sends it.</summary>
public sealed class OpponentReportAbuseViewModel : DialogViewModelBase
{
    private IReadOnlyList<string> _selectedCategories = [];
    private ReportServiceType _reportType;
    private ReportedMessage? _message;
    private bool _isChoosing;

    [Set, RequireField]
    public TextField MoreInformationTextField { get; set; } = null!;

    [Set, RequireField]
    public TextField EmailTextField { get; set; } = null!;

    public UserModel? UserModel { get; private set; }

    public string UserDisplayName => UserModel?.DisplayName ?? "";

    public bool IsAboutPicture => _reportType == ReportServiceType.Image;

    public bool IsAboutMessage => _message is not null;

    public string ReportedText => _message?.Text ?? "";

    /// <summary>What is chosen, in one text.</summary>
    public string SelectedAbuseCategories =>
        string.Join(", ", _selectedCategories.Order(StringComparer.CurrentCulture));

    public bool HasCategories => _selectedCategories.Count > 0;

    /// <summary>Somebody may want to ask back, unless it is about something too grave for that.</summary>
    public bool CanDisplayEmail => !ModelRoot.ReportingManager.ContainsSpecialCategory(_selectedCategories);

    public bool IsEmailInvalid { get; private set; }

    public bool IsSending { get; private set; }

    public bool CanSubmitReport => HasCategories && !IsSending && !IsSubmitSuccessful;

    /// <summary>The back end has the report, and there is nothing left to do.</summary>
    public bool IsSubmitSuccessful { get; private set; }

    public async void ShowCategories()
    {
        if (_isChoosing || IsSending)
            return;
        _isChoosing = true;
        if (ModelRoot.ReportingManager.IsCategoriesFetchNeeded)
        {
            using var page = ModelRoot.DialogManager.LoadingPageScope();
            await ModelRoot.ReportingManager.CheckAndFetchCategories();
        }
        if (!this.IsAlive())
            return;
        var picker = ModelRoot.ReportingUIManager.ShowCategories(_selectedCategories, HandleCategoryChanged);
        await (picker?.WhenClosed ?? Task.CompletedTask);
        _isChoosing = false;
    }

    public void EmailFieldChanged()
    {
        if (!IsEmailInvalid)
            return;
        IsEmailInvalid = false;
        NotifyPropertyChanged(nameof(IsEmailInvalid));
    }

    public async void SubmitReport()
    {
        if (!CanSubmitReport || UserModel is not { } user)
            return;
        Track("click");
        var email = CanDisplayEmail ? EmailTextField.Text.Trim() : "";
        if (email != "" && !StringUtils.IsValidEmail(email))
        {
            IsEmailInvalid = true;
            NotifyPropertyChanged(nameof(IsEmailInvalid));
            return;
        }
        Show(isSending: true);
        var isSent = await ModelRoot.ReportingManager.SubmitForm(
            new CreateReportParams
            {
                ReportedVrid = user.BriskoAccountId,
                ConversationId = _message?.ConversationId,
                MessageId = _message?.MessageId ?? 0,
                ImageUrl = IsAboutPicture ? user.Profile?.Image : null,
                Profile = user.Profile?.Image,
                ProfileName = user.DisplayName,
                Reason = MoreInformationTextField.Text,
                Email = email,
            },
            _reportType,
            _selectedCategories
        );
        if (isSent)
            Track("success");
        if (!this.IsAlive())
            return;
        IsSubmitSuccessful = isSent;
        Show(isSending: false);
        if (!isSent)
            ModelRoot.DialogManager.SpawnStandardDialog("DSASubmitReportFailedErrorDialog", parent: this);
    }

    public static void OnPrivacyPolicyClicked(string link) => ModelRoot.ShowPrivacyPolicy();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out UserModel user, out _reportType, out _message))
            return;
        UserModel = user;
        base.InitializeInternal(parent, data);
        EmailTextField.Text = ModelRoot.LoginManager.IrvoEmail ?? "";
        Track("view");
        NotifyPropertyChanged(nameof(UserModel));
    }

    private void HandleCategoryChanged(IReadOnlyList<string> selected)
    {
        _selectedCategories = selected;
        NotifyPropertyChanged(nameof(SelectedAbuseCategories));
        NotifyPropertyChanged(nameof(HasCategories));
        NotifyPropertyChanged(nameof(CanDisplayEmail));
        NotifyPropertyChanged(nameof(CanSubmitReport));
    }

    private void Show(bool isSending)
    {
        IsSending = isSending;
        NotifyPropertyChanged(nameof(IsSending));
        NotifyPropertyChanged(nameof(CanSubmitReport));
        NotifyPropertyChanged(nameof(IsSubmitSuccessful));
    }

    private void Track(string action)
    {
        var reported = UserModel!.BriskoAccountId;
        if (_message is { } message)
            ReportingTaxonomy.TrackPlayerInteractWithReportChatDialog(
                action,
                message.IsPvp,
                reported,
                message.MessageId
            );
        else
            ReportingTaxonomy.TrackPlayerInteractWithReportDialog(!IsAboutPicture, reported, action);
    }
}
