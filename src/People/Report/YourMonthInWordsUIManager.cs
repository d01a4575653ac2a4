/*
 * Leads the player to a report, from the inbox, a deep link or a direct call. When the available
 * stats change, OnEvent replaces the inbox message of that granularity, and its link carries the
 * granularity back here. For a link, WhenKnown fetches the stats, GoalOf judges from them whether
 * it leads anywhere, and ExecuteDeepLink opens the report. Every way of opening ends in
 * ShowReportScreen, which fetches, builds and shows it.
 */
using Lexaloo.Common.Time;

namespace Lexaloo.People;

/// <summary>Announces each new report in the inbox, and opens it.</summary>
public sealed class YourMonthInWordsUIManager
    : InjectableBase,
        IDeepLinkHandler,
        IEventSubscriber<YourMonthInWordsNewStatsAvailableCurrentUserEvent>
{
    private readonly YourMonthInWordsManager _reports;
    private readonly InboxManager _inbox;
    private readonly DialogManager _dialogs;

    public YourMonthInWordsUIManager(
        YourMonthInWordsManager reports,
        InboxManager inbox,
        DialogManager dialogs,
        DeepLinkManager links
    )
    {
        (_reports, _inbox, _dialogs) = (reports, inbox, dialogs);
        // From here on links for this handler arrive at the three methods below that take
        // DeepLinkParameters.
        links.RegisterDeepLinkHandler(DeepLinkHandler.YourMonthInWordsUIManager, this);
        Init(reports, inbox, dialogs, links);
    }

    public Task WhenKnown(DeepLinkParameters parameters) => _reports.FetchStats(PeriodOf(parameters));

    /// <summary>
    /// Judges only by what the manager holds at the moment, so the answer is of use after WhenKnown
    /// has finished. A feature that is off leads nowhere without a reason; a missing report names
    /// the dialog that explains it.
    /// </summary>
    public LinkGoal GoalOf(DeepLinkParameters parameters)
    {
        var period = PeriodOf(parameters);
        return !_reports.IsEnabled ? LinkGoal.Nowhere
            : _reports.IsStatsAvailable(period) ? LinkGoal.Elsewhere
            : LinkGoal.NowhereBecause(MissingOf(period));
    }

    public Task ExecuteDeepLink(DeepLinkParameters parameters) =>
        ShowReportScreen(PeriodOf(parameters), parameters.LxPhylum ?? "DeepLink");

    public async Task ShowReportScreen(StatsGranularity granularity, string source)
    {
        if (!_reports.IsEnabled)
            return;
        // The report is made from what the manager holds, so the fetch has to end first.
        await _reports.FetchStats(granularity).WrapWithLoadingPage(_dialogs);
        if (_reports.GenerateReport(granularity) is not { } report)
        {
            _dialogs.SpawnStandardDialog(MissingOf(granularity));
            return;
        }
        // Counted only here, where there is a report to show; a missing one ends above with a
        // dialog and no view.
        YourMonthInWordsTaxonomy.PlayerViewedReportFromSource(source, granularity, _reports.NameOf(granularity));
        _dialogs.SpawnDialogWithData<YourMonthInWordsReportScreenViewModel>(report);
    }

    /// <summary>The last one goes, also when there is nothing new to tell.</summary>
    public void OnEvent(YourMonthInWordsNewStatsAvailableCurrentUserEvent eventData)
    {
        var granularity = eventData.Granularity;
        // Month and year have ids of their own, as "ymiw_inbox_month", so a new month doesn't push
        // out the message of the year.
        var id = $"ymiw_inbox_{granularity}";
        _inbox.RemoveInboxMessage(id);
        if (!_reports.IsStatsAvailable(granularity))
            return;
        // The expiry is in seconds and the inbox wants milliseconds: 90 becomes 90,000. The
        // message therefore ends together with its report.
        var (start, end) = (TimeUtils.ServerUnixMS(), _reports.ExpiryOf(granularity) * 1000);
        _inbox
            .PushToInbox(
                new()
                {
                    Id = id,
                    Title = LocFormatData.Of(
                        $"inbox_feature_ymiw_{granularity}_title",
                        _reports.NameInLetters(granularity)
                    ),
                    Message = LocFormatData.Of($"inbox_feature_ymiw_{granularity}_message"),
                    StartTimestamp = start,
                    EndTimestamp = end,
                    MsgType = new(InboxMessageType.Deeplink),
                    CtaDeeplink =
                        $"?lx_action=navigate&lx_screen=your_month_in_words&lx_ymiw_granularity={granularity}&lx_phylum=Inbox",
                    ImageAddress = _reports.PictureOf(granularity),
                    IsAnnouncement = true,
                    StartDateAnnouncement = start,
                    EndDateAnnouncement = end,
                    PersistTimeAnnouncementInSeconds = 5,
                }
            )
            .DoNotAwait(Log<YourMonthInWordsUIManager>.Instance);
    }

    /// <summary>
    /// Only "year" asks for the year; a link with another value, or with none, gets the month.
    /// </summary>
    private static StatsGranularity PeriodOf(DeepLinkParameters parameters) =>
        parameters.LxYMIWGranularity == "year" ? StatsGranularity.year : StatsGranularity.month;

    /// <summary>Without an answer nobody knows whether there is a report.</summary>
    private string MissingOf(StatsGranularity granularity) =>
        _reports.ExpiryOf(granularity) == 0 ? "GenericErrorMessageDialog" : "YourMonthInWordsErrorDialog";

    protected override void InitializeDefaults() => Events.Add<YourMonthInWordsNewStatsAvailableCurrentUserEvent>(this);
}
