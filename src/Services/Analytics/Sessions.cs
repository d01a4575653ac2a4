/*
 * Follows one session through its start, pauses and end, logs each step, and keeps a copy in the
 * preferences. Begin has to run first: it takes up the stored session or closes it and opens
 * another. Resume relies on the time that Pause noted. Remember stores the present time as the
 * end, so after a kill the next Begin knows roughly when the session stopped.
 */
using Brisko.Core.Util;
using Brisko.Plenk.Services.Track;

namespace Brisko.Metrics.Analytics;

/// <summary>Tells when the app is used. Short pauses don't end a session, nor does a new start soon after the app was killed.</summary>
internal sealed class Sessions(
    SharedState state,
    AnalyticsSettings settings,
    TrackServiceBase trackService,
    PreferencesBase preferences
)
{
    private const string Counter = "session";

    private readonly string _startKey = Key(settings, "previous_start_utc_timestamp");
    private readonly string _activeKey = Key(settings, "previous_active_utc_timestamp");
    private readonly string _endKey = Key(settings, "previous_end_utc_timestamp");
    private readonly string _idKey = Key(settings, "previous_session_id");

    // All in Unix seconds; 0 for what hasn't happened.
    private long _start;
    private long _active;
    private long _foregroundSince;
    private long _pausedAt;

    private static long Now => TimeUtil.CurrentTimestamp();

    /// <summary>
    /// PlayerFacts builds its keys here too. Another text would lose the stored session and have
    /// the install told again.
    /// </summary>
    public static string Key(AnalyticsSettings settings, string name) =>
        $"Brisko_Metrics_Analytics_{name}_{settings.AppId}";

    /// <returns>Whether it's a new session.</returns>
    public bool Begin()
    {
        _foregroundSince = Now;
        var id = preferences.GetString(_idKey);
        var end = preferences.GetLong(_endKey);
        (_start, _active) = (preferences.GetLong(_startKey), preferences.GetLong(_activeKey));
        // With the default of 15 minutes, an end 10 minutes ago continues the session and one
        // exactly 15 minutes ago doesn't. An end that isn't after the start doesn't either.
        var goesOn = id.Length > 0 && _start > 0 && end > _start && !IsOver(end);
        if (goesOn)
            state.SessionId = id;
        else
        {
            // Has to come before BeginNew, which overwrites the _start and _active that TellEnd
            // reads.
            if (id.Length > 0)
                TellEnd(end, id, "background");
            BeginNew("cold_start");
        }
        Remember();
        return !goesOn;
    }

    /// <summary>The player can play.</summary>
    public void Activate()
    {
        if (_active == 0)
            _active = Now;
    }

    public void Pause()
    {
        _pausedAt = Now;
        Remember();
        // Seconds in the foreground since the start or the last resume; 0 if the clock was set
        // back meanwhile.
        Tell(Math.Max(_pausedAt - _foregroundSince, 0), "backgrounded", "background");
    }

    public void Resume()
    {
        _foregroundSince = Now;
        // Logged before the check below, so the pause counts for the session in which it began.
        Tell(Math.Max(_foregroundSince - _pausedAt, 0), "foregrounded", "warm_start");
        if (IsOver(_pausedAt))
        {
            // Ends at the pause, not now. Started at 1000, paused at 1600 and resumed at 2800, the
            // session is told with 600 seconds, and the new one starts at 2800.
            TellEnd(_pausedAt, state.SessionId, "background");
            BeginNew("warm_start");
        }
        Remember();
    }

    public void End()
    {
        TellEnd(Now, state.SessionId, "cold_close");
        // Without these keys the next Begin can't tell the end of this session a second time.
        foreach (var key in new[] { _startKey, _activeKey, _endKey, _idKey })
            preferences.DeleteKey(key);
        preferences.Save();
    }

    /// <summary>So that the session's end is known when the app is killed.</summary>
    public void RememberSometimes()
    {
        // Measured from the stored end, so frequent heartbeats write only once a minute by
        // default.
        if (Now - preferences.GetLong(_endKey) >= settings.AutoSaveEndSessionAfterTimeSpan.TotalSeconds)
            Remember();
    }

    private bool IsOver(long end) => Now - end >= settings.NewSessionAfterInactivityTimeSpan.TotalSeconds;

    private void BeginNew(string how)
    {
        (_start, _active) = (Now, 0);
        // Set before Tell, which sends the id from the state.
        state.SessionId = Guid.NewGuid().ToString();
        Tell(1, "started", how);
    }

    private void Remember()
    {
        preferences.SetLong(_startKey, _start);
        preferences.SetLong(_activeKey, _active);
        preferences.SetLong(_endKey, Now);
        preferences.SetString(_idKey, state.SessionId);
        preferences.Save();
    }

    private void Tell(long value, string kingdom, string phylum) =>
        trackService.LogCount(Counter, value, new Taxonomy(kingdom, phylum), state.SessionId);

    /// <summary>When the clock was set back, nobody knows how long the session was.</summary>
    private void TellEnd(long end, string id, string how)
    {
        if (_start == 0 || _start > end || _active > end)
            return;
        var time = TimeUtil.TimestampToDateTime(end);
        // Carries the time of the end and the id explicitly, because the session may have ended in
        // an earlier run, when the state doesn't hold its id.
        trackService.LogCount(Counter, end - _start, new Taxonomy("ended", how), id, overrideFromTime: time);
        trackService.LogSession(
            TimeUtil.TimestampToDateTime(_start),
            time,
            _active == 0 ? null : TimeUtil.TimestampToDateTime(_active),
            new Taxonomy("online"),
            id
        );
    }
}
