/*
 * Sends events and the user's id to an analytics service that may be absent. Initialization starts
 * the service without waiting and keeps its answer in _isInitialized. LogEvent and DoLogin both go
 * through WhenReady, which waits for that flag up to a time limit. Without a service they end
 * quietly.
 */
using Brisko.Core.QLogger;
using Brisko.Core.Tasks;
using Brisko.ObservableFramework;
using Lexaloo.App;
using Lexaloo.Common.Observables;
using Lexaloo.Common.Tasks;

namespace Lexaloo.Game;

/// <summary>Tells the outside analytics service a few things. They wait for it a moment, but not for ever.</summary>
public sealed class FirebaseAnalyticsManager : InjectableBase
{
    private static readonly TimeSpan InitTimeout = TimeSpan.FromSeconds(10);

    private readonly UserManager _users;
    private readonly IFirebaseAnalytics? _service;
    /// <summary>
    /// True only after InitFirebase has answered true, and false again after deinitialization. If
    /// the answer is false, calls wait out the whole timeout and then send nothing.
    /// </summary>
    private readonly Observable<bool> _isInitialized = new(false);

    /// <param name="service">None on most machines.</param>
    public FirebaseAnalyticsManager(UserManager users, IFirebaseAnalytics? service)
    {
        (_users, _service) = (users, service);
        Init(users);
    }

    public void LogEvent(string eventName, IReadOnlyDictionary<string, string?> eventData) =>
        WhenReady(service => service.LogEvent(eventName, eventData)).DoNotAwait(Log<FirebaseAnalyticsManager>.Instance);

    protected override void InitializeInternal() => Begin().DoNotAwait(Log<FirebaseAnalyticsManager>.Instance);

    protected override void DeInitializeInternal() => _isInitialized.Value = false;

    protected override async Task DoLogin()
    {
        if (_service is null)
            return;
        // The id is read from CurrentUser, which must be there first, or an empty id would be set.
        await _users.WhenCurrentUser;
        await WhenReady(service => service.SetUserId($"{_users.CurrentUser?.BriskoAccountId}"));
    }

    private async Task Begin()
    {
        if (_service is not null)
            _isInitialized.Value = await _service.InitFirebase();
    }

    private async Task WhenReady(Action<IFirebaseAnalytics> tell)
    {
        if (_service is null)
            return;
        // WhenAny doesn't tell which of the two ended first, so the flag is read again below. If
        // the service is ready after 3 seconds, the event goes out then; if it isn't after 10, the
        // event is dropped and not kept for later.
        if (!_isInitialized.Value)
            await Task.WhenAny(_isInitialized.WhenValueIsTrueAsync(), TaskUtil.Delay(InitTimeout));
        if (_isInitialized.Value)
            tell(_service);
    }
}
