/*
 * Turns lifecycle events, heartbeats and the login into analytics by passing them on to Sessions,
 * PlayerFacts and FrameReports. OnAppStarted has to come first, because the other handlers tell
 * nothing until it has set _hasStarted. The first SetPhase after it with a phase other than
 * InAppStartLoading ends the loading, and the login may come before or after that. _loadingSince
 * is shared by two measurements: the cold start, and the time from a resume to the next heartbeat.
 */
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;
using Brisko.Plenk.Services.Track;

namespace Brisko.Metrics.Analytics;

/// <summary>Tells by itself when the app is used and by whom, how long it loads, and how smoothly it moves.</summary>
public sealed class AnalyticsService : IDisposable
{
    private readonly SharedState _state;
    private readonly TrackServiceBase _trackService;
    private readonly ServiceClientBase _serviceClient;
    private readonly IApplicationLifecycleConsumer _lifecycle;
    private readonly IHeartBeat _heartBeat;
    private readonly Sessions _sessions;
    private readonly PlayerFacts _player;
    private readonly FrameReports _frames;
    private bool _hasStarted;
    private bool _isPaused;
    /// <summary>
    /// Nothing here sets it back, so the cold load time is told only once.
    /// </summary>
    private bool _isInteractive;
    /// <summary>
    /// Set only if the player could already play before the pause. A resume during the cold start
    /// adds to _loadTime instead.
    /// </summary>
    private bool _isReturning;
    /// <summary>
    /// A reading of TimeUtil.Clock, not a date: it has a meaning only through GetElapsedTime.
    /// </summary>
    private long _loadingSince;
    /// <summary>
    /// Leaves out pauses: 4 seconds of loading, a minute in the background and 3 more seconds make
    /// 7 seconds.
    /// </summary>
    private TimeSpan _loadTime;

    internal AnalyticsService(
        SharedState state,
        TrackServiceBase trackService,
        ServiceClientBase serviceClient,
        IApplicationLifecycleConsumer lifecycle,
        IHeartBeat heartBeat,
        Sessions sessions,
        PlayerFacts player,
        FrameReports frames
    )
    {
        (_state, _trackService, _serviceClient) = (state, trackService, serviceClient);
        (_lifecycle, _heartBeat) = (lifecycle, heartBeat);
        (_sessions, _player, _frames) = (sessions, player, frames);
        lifecycle.Started += OnAppStarted;
        lifecycle.Paused += OnAppPaused;
        lifecycle.Stopped += OnAppShutdown;
        heartBeat.HeartBeat += OnHeartBeat;
        serviceClient.Ready += OnUserAuthenticated;
    }

    /// <summary>Once in each run of the app.</summary>
    public event Action? UserAuthenticated;

    /// <summary>Empty while the app hasn't started.</summary>
    public string SessionId => _state.SessionId;

    /// <summary>False spares players whom nobody wants to measure.</summary>
    public bool TracksFrames { get; set; } = true;

    /// <summary>With the first phase after the start the player can play.</summary>
    /// <param name="userData">Where in the phase.</param>
    public void SetPhase(GamePhase phase, string userData)
    {
        (_state.CurrentGamePhase, _state.CurrentUserData) = (phase, userData);
        // A phase set before the start only goes into the state; it takes another call after the
        // start to end the loading.
        if (_hasStarted && !_isInteractive && phase != GamePhase.InAppStartLoading)
            OnStartInteractive();
    }

    public void TrackFrameTime(float milliseconds)
    {
        if (TracksFrames && _hasStarted)
            _frames.Add(milliseconds);
    }

    /// <summary>Tells at once how smoothly the app has moved, because that is about to change.</summary>
    public void CalculateFrameTimesAndSendImmediate() => _frames.Report();

    public void Dispose()
    {
        _lifecycle.Started -= OnAppStarted;
        _lifecycle.Paused -= OnAppPaused;
        _lifecycle.Stopped -= OnAppShutdown;
        _heartBeat.HeartBeat -= OnHeartBeat;
        _serviceClient.Ready -= OnUserAuthenticated;
    }

    private void OnAppStarted()
    {
        _hasStarted = true;
        _loadingSince = TimeUtil.Clock.GetTimestamp();
        // Has to be stored before the login, because PlayerFacts reads it when it tells the
        // install.
        _player.RememberFirstStart();
        _sessions.Begin();
        _trackService.InitializeAppLoadId("OnAppStarted");
        _player.TellRelease();
    }

    private void OnAppPaused(bool isPaused)
    {
        // Ignores a repeated pause or resume, which would otherwise add the same loading time
        // twice or restart the clock.
        if (!_hasStarted || _isPaused == isPaused)
            return;
        _isPaused = isPaused;
        if (isPaused)
        {
            _loadTime += TimeUtil.Clock.GetElapsedTime(_loadingSince);
            _sessions.Pause();
            _trackService.RefreshAppLoadId("OnAppPaused");
            // Comes after the session's pause has been logged, so that this event is sent too: the
            // system may kill a paused app without another call.
            _trackService.SendImmediately();
        }
        else
        {
            _loadingSince = TimeUtil.Clock.GetTimestamp();
            _sessions.Resume();
            _isReturning = _isInteractive;
            _player.TellReturn(_isInteractive);
            _trackService.RefreshAppLoadId("OnAppResumed");
        }
    }

    private void OnAppShutdown()
    {
        if (!_hasStarted)
            return;
        // Also stops the heartbeats, which would otherwise write back the stored session that End
        // deletes.
        _hasStarted = false;
        _sessions.End();
        _trackService.RefreshAppLoadId("OnAppShutdown");
    }

    private void OnUserAuthenticated(object? sender, EventArgs e)
    {
        // Unsubscribes before anything else, so a later Ready of the same client can't tell the
        // player twice.
        _serviceClient.Ready -= OnUserAuthenticated;
        if (!_hasStarted || _serviceClient.Session is not { } session)
            return;
        _player.Tell(session.Snid, _isInteractive);
        UserAuthenticated?.Invoke();
    }

    private void OnStartInteractive()
    {
        _isInteractive = true;
        // Adds the last stretch, since the start or the latest resume, to what earlier pauses have
        // summed up.
        _loadTime += TimeUtil.Clock.GetElapsedTime(_loadingSince);
        _state.Tell("analytics_load_time", "cold_boot", ("loadTime", _loadTime.TotalSeconds));
        _sessions.Activate();
        _player.TellVisit(isActive: true);
        _trackService.RefreshAppLoadId("OnStartInteractive");
    }

    private void OnHeartBeat()
    {
        if (!_hasStarted || _isPaused)
            return;
        // The first frame after a pause.
        if (_isReturning)
        {
            _isReturning = false;
            // OnAppPaused set _loadingSince at the resume, so this is the time until the first
            // heartbeat after it.
            var time = TimeUtil.Clock.GetElapsedTime(_loadingSince);
            _state.Tell("analytics_load_time", "after_resume", ("loadTime", time.TotalSeconds));
        }
        _sessions.RememberSometimes();
    }
}
