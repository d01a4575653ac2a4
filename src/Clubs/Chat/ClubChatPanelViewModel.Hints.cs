using Brisko.Core.Tasks;
using Lexaloo.People;

namespace Lexaloo.Clubs;

public sealed partial class ClubChatPanelViewModel
{
    /// <summary>What else the player is told on his way here comes first.</summary>
    private static readonly TimeSpan RestBeforeHint = TimeSpan.FromSeconds(1);

    private readonly Observable<bool> _canDisplayReportingFtue = new(false);
    private DataFlowAction? _reportHintFlow;
    private bool _isHintDue;

    /// <summary>Follows the newest text of somebody else until the hint has stood beside it.</summary>
    public void OnCellVisibilityPercentage(VisibilityPercentageEvent eventData)
    {
        if (
            !ModelRoot.ReportingUIManager.HasSeenClubsChatFtue
            && ChatMessages.ElementAtOrDefault(eventData.Index) is { } entry
            && entry == _messages?.NewestOfOthers
        )
            _canDisplayReportingFtue.Value = ReportingUIManager.CheckScrollViewItemWithinVisibilityRange(
                eventData.Percentage
            );
    }

    private void FollowReportHint() =>
        _reportHintFlow = new DataFlowAction(
            () => ExplainReports().DoNotAwait(Log<ClubChatPanelViewModel>.Instance),
            invokeNow: false,
            _canDisplayReportingFtue,
            LiteScrollChats!.IsScrolling
        );

    /// <summary>Says once that texts can be reported, beside one of another member that stands still.</summary>
    private async Task ExplainReports()
    {
        var reports = ModelRoot.ReportingUIManager;
        if (_isHintDue || reports.HasSeenClubsChatFtue)
            return;
        _isHintDue = true;
        ChatTextMessageViewModel? cell;
        do
        {
            await TaskUtil.Delay(RestBeforeHint);
            cell = FindCellForHint();
        } while (cell is null && CanHintCome);
        _isHintDue = false;
        if (cell is null)
            return;
        reports.SetClubsChatFtueSeen();
        cell.ShowReportFtue();
    }

    private bool CanHintCome => this.IsAlive() && IsSeen && _canDisplayReportingFtue.Value;

    /// <summary>None while something lies over it or moves it.</summary>
    private ChatTextMessageViewModel? FindCellForHint() =>
        CanHintCome && !ModelRoot.DialogManager.IsShowingOverlayDialog.Value && !LiteScrollChats!.IsScrolling.Value
            ? _messages?.FindNewestOfOthers()
            : null;
}
