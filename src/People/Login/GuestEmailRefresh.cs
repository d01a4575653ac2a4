using Lexaloo.Common.Time;

namespace Lexaloo.People;

/// <summary>
/// Each guest has an address that the back end made up. Has it replaced while a player who gave his own still has that one.
/// </summary>
public sealed class GuestEmailRefresh : IEventSubscriber<WarmLaunchedEvent>, IDisposable
{
    private readonly LoginManager _login;
    private readonly UserManager _users;
    private readonly ConfigManager _config;
    private readonly string? _madeUp;
    private readonly DataFlowAction _profile;
    private EventHandle<WarmLaunchedEvent>? _warmLaunch;
    private DateTime _lastRequest;

    /// <param name="madeUp">How the addresses of guests end; none without any.</param>
    public GuestEmailRefresh(LoginManager login, UserManager users, ConfigManager config, string? madeUp)
    {
        (_login, _users, _config, _madeUp) = (login, users, config, madeUp);
        _profile = new DataFlowAction(RefreshIfNeeded, invokeNow: false, users.CurrentUserProfile);
        GameEventBus.Instance.Subscribe(this, ref _warmLaunch);
        RefreshIfNeeded();
    }

    public void OnEvent(WarmLaunchedEvent eventData) => RefreshIfNeeded();

    public void Dispose()
    {
        _profile.Dispose();
        GameEventBus.Instance.Unsubscribe(ref _warmLaunch);
    }

    private void RefreshIfNeeded()
    {
        var email = _users.CurrentUserProfile.Value?.Email;
        if (_login.IsGuestUser || _madeUp == null || email?.EndsWith(_madeUp, StringComparison.Ordinal) != true)
            return;
        var now = TimeUtils.ServerDateTime();
        if ((now - _lastRequest).TotalMilliseconds < _config.CurrentConfiguration.GuestAuthHqxEmailRetryCooldownMillis)
            return;
        _lastRequest = now;
        _login.UpdateEmail().DoNotAwait(Log<GuestEmailRefresh>.Instance);
    }
}
