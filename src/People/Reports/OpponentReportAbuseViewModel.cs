/*
 * Fills the common report form for a player: the name, the picture or one chat message. The
 * arguments are the user, the kind of report and, for a message, the message itself. The base
 * class runs the form and calls back into MakeReport for the data and Track for the counting.
 */
namespace Lexaloo.People;

/// <summary>Reports a name, a picture or a message of somebody.</summary>
public sealed class OpponentReportAbuseViewModel : ReportFormViewModel
{
    private ReportServiceType _reportType;
    private ReportedMessage? _message;

    public UserModel? UserModel { get; private set; }

    public override string ReportedName => UserModel?.DisplayName ?? "";

    public override string ReportedText => _message?.Text ?? "";

    public override LocKey KeptKey => LocMain.Key("report_kept_messages");

    /// <summary>Nobody is told to block somebody who is blocked already.</summary>
    public override LocKey ThanksKey =>
        UserModel?.IsInGroup(UserGroup.BlockedUser) == true ? base.ThanksKey : LocMain.Key("report_thanks_or_block");

    protected override ReportServiceType ReportType => _reportType;

    private bool IsAboutPicture => _reportType == ReportServiceType.Image;

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        // Arguments that don't fit end it here, before the base class fills the form and counts a
        // view.
        if (!ValidateArguments(data, out UserModel user, out _reportType, out _message))
            return;
        // Has to be set before the base call, which ends in Track("view") and reads the user's id
        // there.
        UserModel = user;
        base.InitializeInternal(parent, data);
        NotifyPropertyChanged(nameof(UserModel));
    }

    /// <summary>
    /// ImageUrl is filled only when the picture is what is reported, while Profile carries it in
    /// other reports too. Without a message its id is 0.
    /// </summary>
    protected override CreateReportParams MakeReport() =>
        new()
        {
            ReportedVrid = UserModel!.BriskoAccountId,
            ConversationId = _message?.ConversationId,
            MessageId = _message?.MessageId ?? 0,
            ImageUrl = IsAboutPicture ? UserModel.Profile?.Image : null,
            Profile = UserModel.Profile?.Image,
            ProfileName = UserModel.DisplayName,
        };

    /// <summary>
    /// A report with a message is counted with its id and kind of chat; one without tells by a flag
    /// whether it is about something other than the picture.
    /// </summary>
    protected override void Track(string action)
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
