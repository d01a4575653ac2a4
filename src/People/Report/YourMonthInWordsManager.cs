/*
 * Fetches the player's statistics for a month or a year, keeps them until they expire, and turns
 * them into a report. Login and each warm launch call Refresh, which calls FetchStats; that stores
 * the answer in the model, saves it and sends an event. IsStatsAvailable and GenerateReport don't
 * fetch: they go through FindEnough, which sees only an unexpired period with enough moves. Names
 * and pictures are derived from the expiry alone, as the model stores no month or year.
 */
using Lexaloo.Common.Time;
using Lexaloo.Services;

namespace Lexaloo.People;

/// <summary>Knows what the player has played in the last month and year, and makes reports of it.</summary>
public sealed class YourMonthInWordsManager : InjectableBaseWithModel<YourMonthInWordsManagerModel>
{
    private const int ManyMoves = 100;
    /// <summary>
    /// With fewer months on record, being the best would say little.
    /// </summary>
    private const int FirstMonthForRecords = 3;

    /// <summary>
    /// Endings of text keys, in calendar order because KeyOfMonth uses the month's number less one
    /// as the index. Note that june and july have four letters.
    /// </summary>
    private static readonly string[] Months =
    [
        "jan",
        "feb",
        "mar",
        "apr",
        "may",
        "june",
        "july",
        "aug",
        "sep",
        "oct",
        "nov",
        "dec",
    ];

    private readonly YourMonthInWordsService _service;
    private readonly IProtoDatabase _rows;
    private readonly ExvoManager _experiments;
    private readonly Random _chance;

    public YourMonthInWordsManager(
        YourMonthInWordsService service,
        UserManager users,
        IProtoDatabase rows,
        ExvoManager experiments,
        Random chance
    )
    {
        (_service, _rows, _experiments, _chance) = (service, rows, experiments, chance);
        Init(users, experiments);
    }

    public bool IsEnabled => _experiments.IsOn(ExvoOptimizations.YourMonthInWords);

    /// <summary>The player has played enough for a report.</summary>
    public bool IsStatsAvailable(StatsGranularity granularity) => FindEnough(granularity) is not null;

    /// <summary>In seconds of Unix time.</summary>
    public long ExpiryOf(StatsGranularity granularity) => Find(granularity)?.Expiry ?? 0;

    /// <summary>Its name, or the number of the year.</summary>
    public string NameOf(StatsGranularity granularity) =>
        granularity == StatsGranularity.year
            ? $"{DateTimeOffset.FromUnixTimeSeconds(ExpiryOf(granularity)).Year - 1}"
            : LocMain.Text(KeyOfMonth);

    /// <summary>The same in a letter, which each device of the player reads in its own language.</summary>
    public object NameInLetters(StatsGranularity granularity) =>
        granularity == StatsGranularity.year ? NameOf(granularity) : LocFormatData.Value(null, KeyOfMonth);

    /// <summary>Of the message that tells of the report.</summary>
    public string PictureOf(StatsGranularity granularity) =>
        granularity == StatsGranularity.year
            ? "pictures/inbox/report-year"
            : $"pictures/inbox/report-{MonthOf(ExpiryOf(granularity))}";

    /// <summary>Asks only when the last answer is out of date.</summary>
    public async Task<ProtoAggregatedStats?> FetchStats(StatsGranularity granularity)
    {
        if (!IsEnabled)
            return null;
        // A period stored without statistics counts as known too, so a player who has played too
        // little isn't asked about again until it expires.
        if (Find(granularity) is { } known)
            return known.Stats;
        var answer = await _service.FetchStats(granularity);
        // A 404 can still carry a message in its body, which is parsed here for its expiry and
        // perhaps its statistics. Other failures leave null.
        var told = answer.ResponseValue
            ?? (
                answer.Response is { Status: 404, Bytes: { } bytes }
                    ? ProtoWordAggregatedStatsResponse.Parser.ParseFrom(bytes)
                    : null
            );
        if (told is null)
        {
            Log<YourMonthInWordsManager>.Error("failed YMIW request. response code: {0}", answer.Response?.Status);
            return null;
        }
        // Stored even when Stats is null, since the expiry is what holds back the next request.
        Model.Periods[granularity] = new(told.Stats, (long)told.Expiry);
        // The key is the expiry, so another answer with the same expiry replaces the month's
        // points instead of adding a month.
        if (told.Stats is { } stats && granularity == StatsGranularity.month)
            Model.PointsOfMonths[$"{told.Expiry}"] = stats.TotalScore;
        Save();
        // Sent after the model is filled and saved, so listeners can already read the new period.
        GameEventBus.Instance.Dispatch(new YourMonthInWordsNewStatsAvailableCurrentUserEvent(granularity));
        return told.Stats;
    }

    /// <returns>None when there is nothing to tell.</returns>
    public YourMonthInWordsReport? GenerateReport(StatsGranularity granularity)
    {
        if (FindEnough(granularity) is not { } stats)
            return null;
        // Worked out once for both texts, because KindOf draws by chance and a second call could
        // pair the title of one variant with the comment of another. A quiet month may give
        // month_quiet_2_title and month_quiet_2_comment.
        var words = $"month_{KindOf(granularity, stats)}";
        return new(granularity, YourMonthInWordsReport.MakeCards(_rows, granularity, stats, _chance))
        {
            Title = LocMain.Text($"{words}_title", NameOf(granularity)),
            Comment = LocMain.Text($"{words}_comment"),
        };
    }

    /// <summary>
    /// MonthOf goes back two months from the expiry: a report that expires on 1 March is January's,
    /// so the month is 1, the index 0 and the ending jan. A year works otherwise: an expiry in 2025
    /// gives 2024.
    /// </summary>
    private string KeyOfMonth => $"ymiw_report_month_{Months[MonthOf(ExpiryOf(StatsGranularity.month)) - 1]}";

    protected override Task DoLogin()
    {
        // An app that stays in memory doesn't log in again, so a return to it has to refresh as
        // well.
        SessionEvents.Add<WarmLaunchedEvent>(Refresh);
        Refresh();
        return Task.CompletedTask;
    }

    /// <summary>The report can be seen for a month after its own.</summary>
    private static int MonthOf(long expiry) => DateTimeOffset.FromUnixTimeSeconds(expiry).AddMonths(-2).Month;

    /// <summary>
    /// Expired periods stay in the model but are treated as missing, also in the very second of
    /// their expiry.
    /// </summary>
    private YourMonthInWordsManagerModel.Period? Find(StatsGranularity granularity) =>
        Model.Periods.TryGetValue(granularity, out var period) && period.Expiry > TimeUtils.ServerUnix()
            ? period
            : null;

    private ProtoAggregatedStats? FindEnough(StatsGranularity granularity)
    {
        var id = granularity == StatsGranularity.year ? "yearly" : "monthly";
        // Without a configuration row 0 moves are needed, so any statistics will do. Reaching the
        // required number exactly is enough.
        var needed = _rows.GetDataByTypeAndId<ProtoYourMonthReportConfig>(id)?.MinRequiredMoves ?? 0;
        return IsEnabled && Find(granularity)?.Stats is { } stats && stats.TotalMoves >= needed ? stats : null;
    }

    /// <summary>
    /// The order of the cases matters: a record wins over a quiet month, even below 100 moves.
    /// Points of 3000, 4100 and 4712 make a month of 4712 a record, and equalling the best counts
    /// too. Next(1, 3) gives 1 or 2, as the upper bound is left out.
    /// </summary>
    private string KindOf(StatsGranularity granularity, ProtoAggregatedStats stats) =>
        granularity == StatsGranularity.year ? "year"
        : Model.PointsOfMonths.Count >= FirstMonthForRecords && Model.PointsOfMonths.Values.Max() == stats.TotalScore
            ? "record"
        : stats.TotalMoves < ManyMoves ? $"quiet_{_chance.Next(1, 3)}"
        : $"good_{_chance.Next(1, 3)}";

    /// <summary>
    /// Both requests run on their own, so neither login nor launch waits for them.
    /// </summary>
    private void Refresh()
    {
        FetchStats(StatsGranularity.month).DoNotAwait(Log<YourMonthInWordsManager>.Instance);
        // The year is asked for from 15 December to 31 January by the server's clock; on 14
        // December or 1 February only the month is.
        if (TimeUtils.ServerDateTime() is { Month: 1 } or { Month: 12, Day: >= 15 })
            FetchStats(StatsGranularity.year).DoNotAwait(Log<YourMonthInWordsManager>.Instance);
    }
}
