/*
 * Shows a text message and lets the player report one that somebody else wrote. A long press shows
 * a tooltip, a press on it opens the report through ReportingUIManager, and the tooltip's state
 * lives here, so each change must be announced to the view.
 */
namespace Lexaloo.People;

/// <summary>A text, which can be reported when it is held.</summary>
public sealed class ChatTextMessageViewModel : ChatMessageViewModelBase<ChatTextMessageUIModel>
{
    public string Message => MessageModel?.MessageModel.Text ?? "";

    public bool IsWaiting => MessageModel is { IsWaiting: true };

    public bool EndsTurn => MessageModel is { EndsTurn: true };

    /// <summary>Offers to report this text.</summary>
    public TooltipData ReportTooltipData { get; private set; } = TooltipData.Hide;

    public IReadOnlyDictionary<string, object?> NameReplacement =>
        new Dictionary<string, object?> { ["opponent"] = Writer?.DisplayName };

    /// <summary>Says once that texts can be reported.</summary>
    public TooltipData ReportFtueTooltipData { get; private set; } = TooltipData.Hide;

    /// <summary>None of the player's own texts.</summary>
    public UserModel? Writer =>
        MessageModel is { IsMine: false, MessageModel: var message }
            ? ModelRoot.UserManager.GetUser(message.Pid)
            : null;

    /// <summary>
    /// Needs MessageModel, so it may be read only once the cell has its entry; the handlers check
    /// Writer first, which is null without one.
    /// </summary>
    private ConversationMessageResponse Text => MessageModel!.MessageModel;

    /// <summary>
    /// A talk that belongs to no guild counts as one between players.
    /// </summary>
    private bool IsPvp => GuildTalk.GuildOf(MessageModel!.ConversationId) is null;

    /// <summary>Comes again and again while a finger lies on it.</summary>
    public void OnLongPressed()
    {
        // While the tooltip shows, further calls of the same press end here, so it is counted
        // once. The player's own texts have no Writer and get no tooltip.
        if (Writer is null || ReportTooltipData.TooltipAction == TooltipAction.Show)
            return;
        ReportingTaxonomy.TrackPlayerInteractWithReportChatTooltip(true, IsPvp, Text.Pid, Text.MessageId ?? 0);
        SetReportTooltip(TooltipData.Show());
    }

    public void OnReportPressed()
    {
        if (Writer is not { } writer)
            return;
        var id = Text.MessageId ?? 0;
        ReportingTaxonomy.TrackPlayerInteractWithReportChatTooltip(false, IsPvp, Text.Pid, id);
        // Hidden before the report opens, so that a later long press on this cell can show it
        // again.
        SetReportTooltip(TooltipData.Hide);
        ModelRoot.ReportingUIManager.ShowReport(
            writer,
            ReportServiceType.Conversation,
            new ReportedMessage(MessageModel!.ConversationId, id, Message, IsPvp)
        );
    }

    /// <summary>
    /// The view may hide the tooltip by itself; without this the state would stay at Show and block
    /// the next long press.
    /// </summary>
    public void OnReportTooltipHidden(SceneObject tooltip) => SetReportTooltip(TooltipData.Hide);

    /// <summary>
    /// Reads the talk's id for the count, so the cell must have its entry by then.
    /// </summary>
    public void ShowReportFtue()
    {
        ReportFtueTooltipData = TooltipData.Show();
        NotifyPropertyChanged(nameof(ReportFtueTooltipData));
        ReportingTaxonomy.TrackPlayerViewsLongPressFTUE(IsPvp);
    }

    private void SetReportTooltip(TooltipData data)
    {
        ReportTooltipData = data;
        NotifyPropertyChanged(nameof(ReportTooltipData));
    }
}
