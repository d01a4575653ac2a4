using Brisko.Core.Tasks;
using Lexaloo.People;

namespace Lexaloo.Clubs;

public sealed partial class ClubChatPanelViewModel
{
    /// <summary>What else the player is told on his way here comes first.</summary>
    private static readonly TimeSpan RestBeforeHint = TimeSpan.FromSeconds(1);

    private bool _isHintDue;

    /// <summary>Says once that texts can be reported, beside one of another member that stands still.</summary>
    private async Task ExplainReports()
    {
        var reports = ModelRoot.ReportingUIManager;
        if (_isHintDue || reports.HasSeenClubsChatFtue)
            return;
        _isHintDue = true;
        await TaskUtil.Delay(RestBeforeHint);
        _isHintDue = false;
        if (
            !this.IsAlive()
            || !IsSeen
            || ModelRoot.DialogManager.HasDialogs
            || LiteScrollChats!.IsScrolling.Value
            || _messages?.FindNewestOfOthers() is not { } cell
        )
            return;
        reports.SetClubsChatFtueSeen();
        cell.ShowReportFtue();
    }
}
