/*
 * Runs a banner slot with two timers and one loader. The display is hidden, waiting for an ad, or
 * displaying one. Loading starts in the constructor; Show and the end of a turn set the display to
 * waiting, and Advance then presents a ready ad or starts a load. If a load is already running,
 * LoadNext presents its ad when it ends. Present starts the next turn and plans the next load, so
 * that an ad is usually ready when the turn is over.
 */
using Brisko.Core.Util;
using Lexaloo.Common.Tasks;

namespace Brisko.Ads.Engine;

/// <summary>
/// Shows one banner after the other. The next one loads while the player sees the last, which stays until there is another.
/// </summary>
public sealed class BannerController : BannerAd, ICreativeAdapterDelegate
{
    private readonly AdControllerParameters _slot;
    private readonly BannerPlace _place;
    private readonly AdLoader _loader;
    private DisplayStates _display = DisplayStates.Hidden;
    private LoadedAd? _shown;
    private IAdContainer? _container;
    private TaskDelayer? _rotation;
    private TaskDelayer? _reload;
    /// <summary>
    /// Exponent of the delay before the next load; a new turn or hiding the banner sets it back to
    /// 0.
    /// </summary>
    private int _loadsSinceTurn;
    private int _turns;
    /// <summary>
    /// Counts presented ads over the controller's whole life, for the rotation cap. Showing the
    /// same banner again after Hide doesn't count.
    /// </summary>
    private int _shownCount;
    private long _attemptedAt;
    private long _visibleSince;
    private int _starts;

    /// <summary>When the player saw no banner any more; none before that.</summary>
    private long? _hiddenSince;
    private double _pauseMs;

    public BannerController(AdControllerParameters slot, BannerPlace place)
    {
        (_slot, _place) = (slot, place);
        // The loader gets a function, not a value, so it sees the display state of the moment.
        _loader = new(slot, place.Size, this, () => _display);
        Load();
    }

    public event EventHandler<AdEventArgs>? AdLoaded;
    public event EventHandler<AdEventArgs>? AdDisplayed;
    public event EventHandler<AdEventArgs>? AdClicked;
    public event EventHandler<AdEventArgs>? AdFailedToLoad;

    public string SlotName => _slot.SlotName;

    private IReportService Reports => _slot.ReportService;

    /// <summary>Without a banner that has loaded, it shows the next one as soon as it comes.</summary>
    public void Show()
    {
        if (_display != DisplayStates.Hidden)
            return;
        _visibleSince = _attemptedAt = TimeUtil.Clock.GetTimestamp();
        _pauseMs = _hiddenSince is { } hidden ? AdLoader.MillisecondsSince(hidden) : 0;
        _display = DisplayStates.Waiting;
        // With nothing new loaded, the banner from before Hide comes back and gets a fresh turn.
        // Advance then only sees to the next load.
        if (_loader.Ad is null && _shown is not null)
        {
            _shown.Creative.OnAdVisible();
            _display = DisplayStates.Displayed;
            StartRotation();
        }
        Advance();
    }

    public void Hide()
    {
        if (_display == DisplayStates.Hidden)
            return;
        // The creative is hidden but not destroyed, since the next Show may need it again.
        _shown?.Creative.OnAdHidden();
        Stop();
        _hiddenSince = TimeUtil.Clock.GetTimestamp();
        Reports.ReportRotation("disableRotation", _slot, _shown?.Slot, FieldsOfRotation());
        _display = DisplayStates.Hidden;
    }

    public void Dispose()
    {
        // An ad that loaded but was never displayed is reported as discarded, before Stop makes
        // the loader leave it.
        if (_loader.Ad is { } waiting)
            Reports.ReportDiscardedAd(waiting.Item, CachedMilliseconds(waiting), DiscardCauses.Destroyed);
        Stop();
        _display = DisplayStates.Hidden;
        _shown?.Creative.DestroyAd();
        _shown = null;
        _container?.CloseAd();
        _container = null;
    }

    public void OnClickedAd(ICreativeAdapter adapter)
    {
        // The adapters of ads still loading report here too, so only a click on the banner now
        // shown counts.
        if (adapter != _shown?.Creative)
            return;
        Reports.ReportClick(_shown.Item);
        Raise(AdClicked, _shown);
    }

    /// <summary>
    /// Zero for an ad that wasn't loaded ahead. The wall clock may be set back, so the result is
    /// kept from going below zero.
    /// </summary>
    internal static long CachedMilliseconds(LoadedAd ad) =>
        ad.IsPrecached ? Math.Max((long)(TimeUtil.Clock.GetUtcNow() - ad.LoadedAt).TotalMilliseconds, 0) : 0;

    private void Stop()
    {
        _rotation?.Cancel();
        _reload?.Cancel();
        _loader.Leave();
        _loadsSinceTurn = 0;
    }

    /// <summary>Shows what has loaded, or sees to it that something does.</summary>
    private void Advance()
    {
        if (_loader.State == LoadStates.Ready && _display == DisplayStates.Waiting)
            Present();
        else if (_loader.State is LoadStates.Idle or LoadStates.Failed)
            Load();
    }

    private void Load() => LoadNext().DoNotAwait(Core.QLogger.Log<BannerController>.Instance);

    private async Task LoadNext()
    {
        _loadsSinceTurn++;
        // Only a load during a wait isn't a precache. When false comes back, neither an event nor
        // a retry follows here.
        if (!await _loader.Load(isPrecache: _display != DisplayStates.Waiting, "maxBannerLineItems"))
            return;
        if (_loader.Failure is { } failure)
        {
            if (_display == DisplayStates.Waiting)
                Fail(failure);
            LoadLater();
            return;
        }
        Raise(AdLoaded, _loader.Ad);
        // Read only after the load and the event, as Show, Hide or a turn may have changed the
        // state meanwhile. If nobody waits, the ad stays with the loader for the next turn.
        if (_display == DisplayStates.Waiting)
            Present();
    }

    /// <summary>The more loads since the last turn, the later.</summary>
    private void LoadLater()
    {
        // The shown slot's own base counts if it is above zero, else the configured one. With base
        // 2, loads 1, 2 and 3 are followed by delays of 2, 4 and 8; from the 17th on the limit of
        // 86400, a day in seconds, holds.
        var growth = _shown?.Slot.LoadRetryBackoffExponent is > 0 and var own
            ? own
            : _slot.Configuration.GetConfig("loadRetryBackoffExponent", 2f);
        _reload?.Cancel();
        _reload = new(Math.Min(Math.Pow(growth, _loadsSinceTurn), TimeSpan.SecondsPerDay), () =>
        {
            // A turn or Show may have started a load while this timer ran, and an ad may be ready;
            // neither needs another load.
            if (_loader.State is LoadStates.Idle or LoadStates.Failed)
                Load();
        });
    }

    /// <summary>
    /// The new ad is shown before the last one is destroyed, so the strip is never left empty
    /// between them. The container is made once and reused until Dispose.
    /// </summary>
    private void Present()
    {
        var last = _shown;
        _shown = _loader.Hand();
        _display = DisplayStates.Displayed;
        _container ??= _slot.Layer.CreateBannerContainer(_place);
        _shown.Creative.ShowAd(_container, "");
        last?.Creative.DestroyAd();
        _shownCount++;
        var attemptMs = AdLoader.MillisecondsSince(_attemptedAt);
        Reports.ReportDisplayedAd(_shown.Item, attemptMs, showCreativeMs: 0, _turns);
        Reports.ReportImpression(_shown.Item, LoadReports.HouseNetwork, surfaceName: "", CachedMilliseconds(_shown));
        _slot.TrackImpression(_shown.Item);
        // StartRotation sets the load count to 0, so LoadLater, called after it, waits just 1. The
        // event comes last, so a handler that calls Hide cancels both new timers.
        StartRotation();
        LoadLater();
        Raise(AdDisplayed, _shown);
    }

    /// <summary>
    /// Needs a shown banner. The old timer is cancelled first, so that only one turn runs at a
    /// time.
    /// </summary>
    private void StartRotation()
    {
        var interval =
            _shown!.Item.RotationInterval > 0
                ? _shown.Item.RotationInterval
                : _slot.Configuration.GetConfig("defaultBannerRotationInterval", 30);
        _loadsSinceTurn = 0;
        _rotation?.Cancel();
        Reports.ReportEnableRotation(SlotName, _starts++, _pauseMs);
        _rotation = new(interval, Rotate);
    }

    private void Rotate()
    {
        // With a cap of 3, the end of the third banner's turn stops the rotation: no timer is
        // started, and that banner stays.
        if (_shown is { Item.RotationCap: > 0 and var cap } && _shownCount >= cap)
        {
            Reports.ReportRotation("stoppedRotation", _slot, _shown.Slot, FieldsOfRotation());
            return;
        }
        _turns++;
        _attemptedAt = TimeUtil.Clock.GetTimestamp();
        // Waiting concerns the next ad only; the current banner remains visible until Present
        // replaces it.
        _display = DisplayStates.Waiting;
        Reports.ReportAttemptAd(_slot, _shown?.Item, _loader.State, _turns);
        Advance();
    }

    /// <summary>The banner on the screen stays, and its turn is over once more after a while.</summary>
    private void Fail(LoadFailure failure)
    {
        var isUnfulfilled = failure.Cause == FailedLoadAdCauses.Unfulfilled;
        Reports.ReportFailedAd(
            _slot,
            _loader.Result,
            surfaceName: "",
            AdLoader.MillisecondsSince(_attemptedAt),
            isUnfulfilled ? FailedAdCauses.Unfulfilled : FailedAdCauses.Load_Failed,
            failure.Message,
            _turns
        );
        // StartRotation would reset the load count and with it the growing delay, so the count is
        // put back: after 3 loads with base 2 the next delay is 8 and not 1. Without a shown
        // banner the display stays waiting, and the next ad that loads is presented at once.
        if (_shown is not null)
        {
            var loads = _loadsSinceTurn;
            _display = DisplayStates.Displayed;
            StartRotation();
            _loadsSinceTurn = loads;
        }
        // Other failures are reported above but raise no event.
        if (isUnfulfilled)
            Raise(AdFailedToLoad, ad: null);
    }

    /// <summary>
    /// The time runs from the last Show, not from the start of the current turn.
    /// </summary>
    private Dictionary<string, object?> FieldsOfRotation() =>
        new() { ["impressionCount"] = _shownCount, ["rotationMs"] = AdLoader.MillisecondsSince(_visibleSince) };

    private void Raise(EventHandler<AdEventArgs>? handlers, LoadedAd? ad) =>
        handlers?.Invoke(this, AdEventArgs.Of(ad, surfaceName: ""));
}
