/*
 * Posts JSON requests to the ad server and turns its answers into configuration, chosen ads or the
 * outcome of a credit. The calls go through Post, which repeats Send until an answer counts as
 * done or the attempts run out. SelectAds also feeds ClientStorage, whose items travel back
 * through DeviceInfo in the context of later requests, so the server sees the effect of its own
 * instructions. A failed request is passed on as a null Text with an error beside it.
 */
using Brisko.Core.JsonUtil;
using Brisko.Core.Net;
using Brisko.Core.QLogger;
using Brisko.Core.Tasks;
using Brisko.Core.Util;
using Members = System.Collections.Generic.Dictionary<string, object?>;

namespace Brisko.Ads.Engine;

/// <summary>
/// Knows which ads there are, hears what becomes of them, and says what they give. After a failure it is asked again, each
/// time a little later.
/// </summary>
/// <param name="address">Ends with a slash.</param>
public sealed class AdServer(
    WebClientBase web,
    string address,
    UserContext user,
    DeviceInfo device,
    ClientStorage storage
)
{
    private const int MostAttempts = 5;
    private static readonly TimeSpan Timeout = TimeSpan.FromSeconds(10);

    internal WebClientBase Web => web;

    /// <summary>For whom it is asked.</summary>
    internal string Player => user.HqxId ?? "";

    /// <returns>None when the server doesn't say.</returns>
    public async Task<Members?> GetConfig() => Json.Deserialize((await Post("getInitConfig", [], [])).Text) as Members;

    /// <returns>The answer, or why there is none.</returns>
    public async Task<(SelectAdsResponse? Response, string Error)> SelectAds(
        string slotName,
        int maxLineItems,
        string requestId,
        IReportService reports
    )
    {
        // The time covers all attempts and the waits between them, not only the last request.
        var start = TimeUtil.Clock.GetTimestamp();
        var answer = await Post(
            "selectAds",
            new() { ["adSlotNames"] = new List<object?> { slotName } },
            new() { ["client.maxWaterfallLineItems"] = maxLineItems, ["requestId"] = requestId }
        );
        var milliseconds = (long)TimeUtil.Clock.GetElapsedTime(start).TotalMilliseconds;
        if (answer.Text is null)
        {
            reports.ReportSelectAdsFailed(slotName, requestId, milliseconds, answer.Error);
            return (null, answer.Error);
        }
        var response = Json.Deserialize(answer.Text) as Members;
        // Done before returning, so that the context of the next request already holds the new
        // items.
        storage.Update(CollectionsUtil.GetDictionary(response ?? [], "clientStorage"));
        reports.ReportSelectAdsCompleted(slotName, requestId, milliseconds);
        return (new(requestId, response), "");
    }

    /// <summary>Whoever reports tries again by himself.</summary>
    public Task<AdServerAnswer> Report(IEnumerable<ReportEvent> events) =>
        Post(
            "report",
            new() { ["events"] = events.Select(static one => (object?)one.Fields).ToList() },
            [],
            attempts: 1
        );

    public async Task<CreditAnswer> CompleteActivity(UniDravCredit credit)
    {
        // The values are read from the credit once, so repeated attempts within this call send the
        // same notificationCount.
        var payload = new Members
        {
            ["impressionId"] = credit.ImpressionId,
            ["name"] = credit.SlotName,
            ["surfaceName"] = credit.SurfaceName,
            ["notificationCount"] = credit.NotificationCount,
            ["w2eRewardClaim"] = credit.RewardClaim,
            ["w2eRewardClaimSignature"] = credit.RewardClaimSignature,
            ["w2eProviderPayload"] = credit.ProviderPayload,
            ["w2eProviderPayloadSignature"] = credit.ProviderPayloadSignature,
            ["lineItemId"] = credit.LineItemId,
            ["creativeId"] = credit.CreativeId,
        };
        // An answer is asked for again only when its code is neither "" nor "0" nor final. "500"
        // is retried; "40962", which IsSettled knows as final, a reward, whose code is "", and a
        // missing reward, whose code is "0", end the loop at once.
        var answer = await Post("completeActivity", new() { ["activityPayload"] = payload }, [], shouldRetry: text =>
            ReadCredit(text, credit) is { ErrorCode: not ("" or "0"), IsSettled: false }
        );
        // Only the last attempt decides. Without text HasCome is false, which lets
        // IncentivizedCreditQueue take back its count; an answer with an error has come, and so
        // uses up one notification.
        return answer.Text is null ? new(null, "0", answer.Error) { HasCome = false } : ReadCredit(answer.Text, credit);
    }

    /// <summary>1, 1, 2, 3, 5 and so on.</summary>
    internal static int GetFibonacciBackoffDelay(int attempt)
    {
        // Attempts 0 and 1 both give 1. For 4 the pair runs (1,1), (1,2), (2,3), (3,5), (5,8), so
        // 5 is returned. With five attempts Post therefore waits 1, 2, 3 and 5 seconds, 11 in all.
        var (last, next) = (1, 1);
        for (var i = 0; i < attempt; i++)
            (last, next) = (next, last + next);
        return last;
    }

    private static CreditAnswer ReadCredit(string text, UniDravCredit credit)
    {
        if (Json.Deserialize(text) is not Members answer)
            return new(null, "0", "Null reponse for complete activity");
        // Errors are looked at before the reward, and only the first one counts. An error without
        // a code gets "0", which CompleteActivity does not retry.
        if (CollectionsUtil.GetListOrDefault<Members>(answer, "errors") is [var error, ..])
            return new(
                null,
                CollectionsUtil.GetString(error, "code", "0"),
                CollectionsUtil.GetString(error, "description", "")
            );
        return CollectionsUtil.GetDictionary(answer, "reward") is { } reward
            ? new(AdEntityMapper.ToReward(reward))
            : new(null, "0", $"No reward available in reponse for {credit.ImpressionId}");
    }

    /// <param name="shouldRetry">Whether an answer that has come counts as a failure.</param>
    private async Task<AdServerAnswer> Post(
        string path,
        Members body,
        Members context,
        int attempts = MostAttempts,
        Func<string, bool>? shouldRetry = null
    )
    {
        for (var attempt = 1; ; attempt++)
        {
            var answer = await Send(path, body, context);
            // A null Text is never done, and shouldRetry is asked only about text that has come.
            var isDone = answer.Text is { } text && shouldRetry?.Invoke(text) != true;
            if (isDone || attempt >= attempts)
                return answer;
            var delay = GetFibonacciBackoffDelay(attempt);
            Log<AdServer>.Info("{0}: Request failed! Retrying in {1} seconds...", path, delay);
            await TaskUtil.Delay(TimeSpan.FromSeconds(delay));
        }
    }

    private async Task<AdServerAnswer> Send(string path, Members body, Members context)
    {
        // The server counts by what it has the device remember, which may have changed since the last attempt.
        var whole = device.ToDictionary();
        user.AddToDictionary(whole);
        // The call's own entries go in last, so they win over device and user entries with the
        // same key.
        foreach (var (key, value) in context)
            whole[key] = value;
        // The same body serves all attempts of a call. Assigning by key replaces the context of
        // the last attempt, where Add would throw on the second.
        body["context"] = whole;
        body["misc"] = new Members { ["clientId"] = device.ClientId };
        body["outputFormat"] = "json";
        using var request = web.CreateRequest(WebMethod.Post, $"{address}adEngine/{path}");
        if (request is null)
            return new(null, "WebRequest is null", 0);
        request.TimeoutTimeSpan = Timeout;
        request.Headers["Content-Type"] = "application/json";
        request.Headers["Authorization"] = user.FindAuthInfo()?.SnAuthToken ?? "";
        request.Headers["Accept-Language"] = device.Language;
        request.Headers["Client-Id"] = StringUtil.ToStringInvariant(device.ClientId);
        request.Text = Json.Serialize(body);
        var result = await request.Send();
        // A success without text becomes "" and not null, because Post and its callers read null
        // as a failed request.
        return result.IsSuccessful
            ? new(result.Response?.Text ?? "", "", result.Response?.Status ?? 0)
            : new(null, result.ErrorInfo.Message ?? "", result.Response?.Status ?? 0);
    }
}
