using Brisko.Core.QLogger;
using Brisko.Metrics.UserAcquisition;
using Brisko.ObservableFramework;
using Lexaloo.App;
using Lexaloo.Common.Observables;
using Lexaloo.Common.Tasks;

namespace Lexaloo.Game;

/// <summary>Tells the networks that bring players, as soon as they may be told.</summary>
public sealed class UATrackerManager : InjectableBase
{
    private readonly UATracker _tracker;
    private readonly IAppsFlyerSdk? _sdk;
    private readonly Observable<bool> _trackingEnabled = new(false);

    /// <param name="sdk">None on most machines; then nothing waits for it.</param>
    public UATrackerManager(UATracker tracker, IAppsFlyerSdk? sdk)
    {
        (_tracker, _sdk) = (tracker, sdk);
        Init();
    }

    public IReadOnlyObservable<bool> TrackingEnabled => _trackingEnabled;

    public void EnableTracking()
    {
        _tracker.UATrackEventStarted += NoticeStart;
        _tracker.Enable();
    }

    public void DisableTracking()
    {
        _tracker.UATrackEventStarted -= NoticeStart;
        _tracker.Disable();
        _trackingEnabled.Value = false;
    }

    /// <returns>By which the device is known there; none without the library.</returns>
    public async Task<string?> GetAppsFlyerId()
    {
        if (_sdk is null)
            return null;
        await _trackingEnabled.WhenValueIsTrueAsync();
        return _sdk.DeviceId;
    }

    public void SetCustomerUserId(string id) => WhenEnabled(sdk => sdk.SetCustomerUserId(id));

    public void TrackAppsFlyerEvent(string eventName, IReadOnlyList<KeyValuePair<string, string?>> eventParams) =>
        WhenEnabled(_ => _tracker.TrackCustomEvent(eventName, eventParams));

    /// <summary>For what may only be told together with these.</summary>
    public void WhenEnabled(Action<IAppsFlyerSdk> tell)
    {
        if (_sdk is not null)
            Wait().DoNotAwait(Log<UATrackerManager>.Instance);

        async Task Wait()
        {
            await _trackingEnabled.WhenValueIsTrueAsync();
            tell(_sdk);
        }
    }

    protected override void DoLogout()
    {
        _trackingEnabled.Value = false;
        _sdk?.SetCustomerUserId(null);
    }

    private void NoticeStart(string eventName)
    {
        _tracker.UATrackEventStarted -= NoticeStart;
        _trackingEnabled.Value = true;
    }
}
