/*
 * Turns one slot's request into a single loaded ad or a LoadFailure. Load asks the server, Take
 * picks the slot out of the answer, and TryAll walks its line items through TryOne, in rounds if
 * retries are allowed. Since a load can be left or replaced during any await, each one remembers
 * the value of _load and stops when that has moved on. A ready ad waits in Ad until Hand passes it
 * on or Leave destroys it.
 */
using Brisko.Core.QLogger;
using Brisko.Core.Tasks;
using Brisko.Core.Util;

namespace Brisko.Ads.Engine;

/// <summary>Asks for a slot's ads, and tries them one after the other until one can be shown.</summary>
/// <param name="size">That of a banner; none for a whole screen.</param>
/// <param name="displayState">For the reports.</param>
internal sealed class AdLoader(
    AdControllerParameters slot,
    AdSize? size,
    ICreativeAdapterDelegate listener,
    Func<DisplayStates> displayState
)
{
    private const int DefaultLineItems = 5;

    // What comes of an earlier load counts no more.
    private int _load;
    /// <summary>
    /// Counts line items over all rounds of a load; a retry doesn't reset it, Leave does.
    /// </summary>
    private int _attempted;
    /// <summary>
    /// When the whole load began. TryOne keeps a start of its own for the time of a single item.
    /// </summary>
    private long _start;

    public LoadStates State { get; private set; }

    /// <summary>There while the state is ready.</summary>
    public LoadedAd? Ad { get; private set; }

    /// <summary>What the ad server has said last.</summary>
    public AdSlot? Result { get; private set; }

    public LoadFailure? Failure { get; private set; }

    private IReportService Reports => slot.ReportService;

    private long Milliseconds => MillisecondsSince(_start);

    public static long MillisecondsSince(long timestamp) =>
        (long)TimeUtil.Clock.GetElapsedTime(timestamp).TotalMilliseconds;

    /// <param name="maxItemsName">The setting that limits how many ads are tried.</param>
    /// <param name="mayRetry">Whether all may be tried again after a while. Nobody may wait for them.</param>
    /// <returns>Whether it has ended. It hasn't if somebody has left it.</returns>
    public async Task<bool> Load(bool isPrecache, string maxItemsName, Func<bool>? mayRetry = null)
    {
        // Destroys an ad that is still held and makes any running load stale. The number must be
        // read after this, or the new load would take itself for an old one.
        Leave();
        var load = _load;
        State = LoadStates.Loading;
        _start = TimeUtil.Clock.GetTimestamp();
        var requestId = Guid.NewGuid().ToString();
        Reports.ReportLoadAd(slot, requestId, isPrecache, size?.ToLong() ?? 0);
        var maxItems = slot.Configuration.GetConfig(maxItemsName, DefaultLineItems);
        var (response, error) = await slot.Server.SelectAds(slot.SlotName, maxItems, requestId, Reports);
        // Somebody called Leave or Load during the request. State and Result belong to them now,
        // so nothing may be written or reported here.
        if (load != _load)
            return false;
        var failure = response is null ? new(FailedLoadAdCauses.No_Select_Ads_Result, error) : Take(response);
        if (failure is null)
            failure = await TryAll(load, isPrecache, mayRetry);
        // TryAll returns null both for success and for a load that was left; this check tells them
        // apart before null is taken as Ready.
        if (load != _load)
            return false;
        Failure = failure;
        State = failure is null ? LoadStates.Ready : LoadStates.Failed;
        if (failure is not null)
            Reports.ReportFailedLoadAd(slot, Result, isPrecache, Milliseconds, failure, _attempted, displayState());
        return true;
    }

    /// <summary>The ad belongs to whoever shows it.</summary>
    public LoadedAd Hand()
    {
        // Needs a ready ad. Clearing Ad without destroying the creative passes ownership on, so a
        // later Leave can't destroy what is on the screen.
        var ad = Ad!;
        Ad = null;
        State = LoadStates.Idle;
        return ad;
    }

    /// <summary>Gives up what is loading, or has loaded.</summary>
    public void Leave()
    {
        // Every await in a running load is followed by a comparison with this number, so raising
        // it is what stops that load.
        _load++;
        Ad?.Creative.DestroyAd();
        (Ad, Result, Failure, _attempted) = (null, null, null, 0);
        State = LoadStates.Idle;
    }

    private LoadFailure? Take(SelectAdsResponse response)
    {
        var slots = AdEntityMapper.ToSlots(response);
        // Falls back to the first slot in the answer if none has the name that was asked for.
        Result = slots?.GetValueOrDefault(slot.SlotName) ?? slots?.Values.FirstOrDefault();
        // The order matters: a slot marked as unfulfilled is reported as such whether its list of
        // ads is empty or not.
        return Result switch
        {
            null => new(FailedLoadAdCauses.No_Select_Ads_Result, "no adSlot was returned"),
            { ServerUnfulfilledBitmask: not "" } => new(FailedLoadAdCauses.Unfulfilled, Result.ErrorMessage),
            { Ads.Count: 0 } => new(FailedLoadAdCauses.Invalid_Select_Ads_Result, Result.ErrorMessage),
            _ => null,
        };
    }

    /// <summary>
    /// Null means that an ad is ready or that the load was left; the caller has to check which.
    /// </summary>
    private async Task<LoadFailure?> TryAll(int load, bool isPrecache, Func<bool>? mayRetry)
    {
        var result = Result!;
        var timeout = Choose(result.LoadTimeoutSeconds, "loadTimeoutSeconds", 60);
        var pause = Choose(result.LoadRetryDurationSeconds, "loadRetryDurationSeconds", 1);
        var growth =
            result.LoadRetryBackoffExponent > 0
                ? result.LoadRetryBackoffExponent
                : slot.Configuration.GetConfig("loadRetryBackoffExponent", 2f);
        while (true)
        {
            foreach (var item in result.Ads)
            {
                if (await TryOne(load, item, isPrecache) || load != _load)
                    return null;
            }
            if (!result.ShouldRetryLoad || mayRetry?.Invoke() != true)
                return new(FailedLoadAdCauses.Load_Line_Item_Failed, "No more creatives to fallback to");
            // Gives up before a pause that would end past the limit. With a limit of 60, a first
            // pause of 1 and a growth of 2, and loads that take no time, it waits 1, 2, 4, 8 and
            // 16 seconds; then 31 + 32 is over 60, so the sixth round is the last.
            if (Milliseconds / 1000 + pause > timeout)
                return new(FailedLoadAdCauses.Timeout, "timeout");
            Log<AdLoader>.Info("OnRetryLoad: Retrying to load line items in {0} seconds", pause);
            await TaskUtil.Delay(TimeSpan.FromSeconds(pause));
            if (load != _load)
                return null;
            pause *= growth;
        }

        float Choose(int seconds, string key, int otherwise) =>
            seconds > 0 ? seconds : slot.Configuration.GetConfig(key, otherwise);
    }

    /// <summary>
    /// True only when the item has become Ad. False stands for a failed item, already reported, or
    /// for a load that was left, which TryAll checks next.
    /// </summary>
    private async Task<bool> TryOne(int load, LineItem item, bool isPrecache)
    {
        // The report gets the index from 0, while later reports get the count, which includes this
        // item.
        Reports.ReportLoadLineItem(item, Milliseconds, _attempted++);
        var start = TimeUtil.Clock.GetTimestamp();
        ICreativeAdapter? creative = null;
        if (Validate(item) is { } problem)
            return Fail(FailedLoadLineItemCauses.Invalid_Line_Item, problem);
        creative =
            item.CreativeType == AdCreativeType.Cmp
                ? new ConsentManagementCreativeAdapter(slot.Consent, listener)
                : slot.Layer.CreateCreativeAdapter(item, size, listener);
        if (creative is null)
            return Fail(FailedLoadLineItemCauses.Content_Unsupported, "could not create adapter");
        if (creative.ValidateAd() is { } invalid)
            return Fail(FailedLoadLineItemCauses.Invalid_Content, invalid);
        var loading = creative.LoadAd();
        // A negative ProviderTimeout gives way to the setting. A result of 0 or below means no
        // limit, so the load is simply awaited.
        var seconds =
            item.ProviderTimeout >= 0 ? item.ProviderTimeout : slot.Configuration.GetConfig("providerTimeout", 10);
        var isLate =
            seconds > 0 && await Task.WhenAny(loading, TaskUtil.Delay(TimeSpan.FromSeconds(seconds))) != loading;
        // A late load isn't awaited, as that would hold up the next item for as long as it hangs.
        var error = isLate ? null : await loading;
        if (load != _load)
        {
            // The adapter isn't in Ad yet, so Leave couldn't destroy it; that has to happen here,
            // without a report.
            creative.DestroyAd();
            return false;
        }
        if (isLate)
            return Fail(FailedLoadLineItemCauses.Load_Content_Timeout, "onCreativeLoadTimeout");
        if (error is not null)
            return Fail(FailedLoadLineItemCauses.Load_Content_Failed, error);
        Result!.Ad = item;
        Ad = new(Result, item, creative, isPrecache, TimeUtil.Clock.GetUtcNow());
        Reports.ReportLoadedAd(
            Ad,
            Milliseconds,
            MillisecondsSince(start),
            _attempted,
            displayState(),
            size?.ToLong() ?? 0
        );
        return true;

        bool Fail(FailedLoadLineItemCauses cause, string message)
        {
            // There is no adapter yet when the item itself is invalid or none could be created.
            creative?.DestroyAd();
            Reports.ReportFailedLoadLineItem(item, MillisecondsSince(start), cause, message);
            return false;
        }
    }

    /// <summary>
    /// Null if the item fits the slot. A prestitial slot also takes an interstitial, but not the
    /// other way round.
    /// </summary>
    private string? Validate(LineItem item) =>
        item.LineItemId == 0 || !item.HasAdContent ? "selectAds did not return an ad"
        : item.Type == slot.SlotType ? null
        // The start of the app shows what fills the screen, too.
        : (slot.SlotType, item.Type) == (AdSlotType.Prestitial, AdSlotType.Interstitial) ? null
        : "wrong ad slot type";
}
