/*
 * Opens the dialogs in which a player reports somebody, and remembers which of the two chat hints
 * he has seen. The dialogs come from DialogManager and the categories to choose from come from
 * ReportingManager. The two flags live in the model and are saved as soon as they are set.
 */
namespace Lexaloo.People;

/// <summary>The ways to report somebody.</summary>
public sealed class ReportingUIManager : InjectableBaseWithModel<ReportingUIManagerModel>
{
    // Of a message, so that a hint about it makes sense.
    private const float MinValueForScrollItemToBeVisible = 0.2f;
    private const float MaxValueForScrollItemToBeVisible = 0.95f;

    private readonly DialogManager _dialogs;
    private readonly ReportingManager _reports;

    public ReportingUIManager(DialogManager dialogs, ReportingManager reports)
    {
        (_dialogs, _reports) = (dialogs, reports);
        // Comes after the fields are set, so whatever it starts finds them filled.
        Init();
    }

    public bool HasSeenPVPChatFtue => Model.HasSeenPvpChatFtue;

    /// <summary>
    /// Kept apart from the pvp flag, so a hint seen in one kind of chat stays due in the other.
    /// </summary>
    public bool HasSeenClubsChatFtue => Model.HasSeenClubsChatFtue;

    public void SetPVPChatFtueSeen()
    {
        Model.HasSeenPvpChatFtue = true;
        Save();
    }

    public void SetClubsChatFtueSeen()
    {
        Model.HasSeenClubsChatFtue = true;
        Save();
    }

    /// <summary>
    /// Both bounds count as visible: 0.2 and 0.95 pass, 0.19 and 0.96 don't.
    /// </summary>
    public static bool CheckScrollViewItemWithinVisibilityRange(float percentage) =>
        percentage is >= MinValueForScrollItemToBeVisible and <= MaxValueForScrollItemToBeVisible;

    /// <summary>Asks what is wrong with the other's profile.</summary>
    public void ShowReportProfile(UserModel user) =>
        _dialogs.SpawnDialogWithData<ChatSettingsReportAbuseViewModel>(user);

    /// <param name="message">For a report of one.</param>
    public void ShowReport(UserModel user, ReportServiceType type, ReportedMessage? message = null) =>
        _dialogs.SpawnDialogWithData<OpponentReportAbuseViewModel>(user, type, message);

    /// <summary>
    /// The choice arrives through resultHandler; the returned controller is only the dialog.
    /// </summary>
    public DialogController? ShowCategories(
        IReadOnlyList<string> selected,
        Action<IReadOnlyList<string>> resultHandler
    ) =>
        _dialogs.ShowScrollMultiSelector(
            _reports.GetSortedListOfCategories(),
            selected,
            resultHandler,
            enableHapticFeedback: true
        );
}
