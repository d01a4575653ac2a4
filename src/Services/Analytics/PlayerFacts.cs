/*
 * Tells the track service about the install, visits, language, screen and versions.
 * AnalyticsService calls RememberFirstStart and TellRelease at the start, Tell at the login, and
 * TellVisit or TellReturn when the player can play or comes back. Visits need the Snid that Tell
 * stores, so before the login they are skipped. What is told once or rarely is remembered in the
 * preferences and outlasts the run, but the last visit is kept only in memory, so a new run can
 * tell one at once.
 */
using Brisko.Core;
using Brisko.Core.Platform;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Track;
using static System.FormattableString;

namespace Brisko.Metrics.Analytics;

/// <summary>Tells that a player is there, and now and then his language.</summary>
internal sealed class PlayerFacts(
    AnalyticsSettings settings,
    TrackServiceBase trackService,
    PreferencesBase preferences,
    DeviceInfoBase device
)
{
    private readonly string _installed = Sessions.Key(settings, "installed");
    private readonly string _firstStart = Sessions.Key(settings, "installed_utc_timestamp");
    private readonly string _language = Sessions.Key(settings, "language_utc_timestamp");
    private readonly string _toldRelease = Sessions.Key(settings, "package_tracking_app_version");
    private DateTime? _lastVisit;
    private Snid? _snid;

    public void RememberFirstStart()
    {
        // Later starts must not overwrite the time, which TellInstall reports as that of the
        // install.
        if (preferences.HasKey(_firstStart))
            return;
        preferences.SetLong(_firstStart, TimeUtil.CurrentTimestamp());
        preferences.Save();
    }

    /// <summary>Once for each version of the app: which release of the kit it has.</summary>
    public void TellRelease()
    {
        if (preferences.GetString(_toldRelease) == settings.AppVersion)
            return;
        var release = PlenkReleaseInfo.GetInfo();
        trackService.LogEvent(
            StandardEvent.Count(
                "plenk_release",
                StandardEvent.PlenkLanguage,
                phylum: release.VersionStatString,
                genus: release.PackageStatString
            )
        );
        // Written only after the event is logged, so if an exception comes before it, the next
        // start tries again.
        preferences.SetString(_toldRelease, settings.AppVersion);
        preferences.Save();
    }

    /// <param name="snid">How the player is logged in.</param>
    /// <param name="isActive">Whether he can play already.</param>
    public void Tell(Snid snid, bool isActive)
    {
        // Has to precede TellVisit, which returns at once while _snid is null.
        _snid = snid;
        TellInstall($"{snid}");
        TellVisit(isActive);
        TellLanguage();
        TellScreen();
        trackService.LogCount("sku", 1, new Taxonomy(settings.AppVersion, device.OperatingSystem));
    }

    public void TellVisit(bool isActive)
    {
        var now = TimeUtil.CurrentDateTime();
        // Before the first visit the difference is null and the comparison false, so that visit is
        // told. With the default of 12 hours, a visit told at 08:00 holds back others until 20:00.
        if (_snid is not { } snid || now - _lastVisit < settings.BetweenVisitLogTimeSpan)
            return;
        trackService.LogVisit(isActive, $"{snid}");
        _lastVisit = now;
    }

    /// <summary>
    /// The visit is limited by its interval, but the event below goes out at each return of a
    /// player who is logged in.
    /// </summary>
    public void TellReturn(bool isActive)
    {
        TellVisit(isActive);
        if (_snid is { } snid)
            trackService.LogEvent(
                StandardEvent.New("visit.player_active").Datum("isActive", isActive).Datum("SNUid", $"{snid}").Build()
            );
    }

    private void TellInstall(string channel)
    {
        // The flag is set at the end of this method, so later logins on the same preferences
        // return here.
        if (preferences.GetInt(_installed) != 0)
            return;
        var start = preferences.GetLong(_firstStart);
        // The time of the first start and not of the login, which may come much later. It is sent
        // here as a date and below as plain seconds.
        trackService.LogInstall(channel, TimeUtil.TimestampToDateTime(start));
        trackService.LogEvent(
            new TrackEventBuilder("install.player_auth", "1.0.0")
                .Datum("clientId", (int)device.ClientId)
                .Datum("channel", channel)
                .Datum("clientDeviceTs", start)
                .Build()
        );
        preferences.SetInt(_installed, 1);
        preferences.Save();
    }

    private void TellScreen()
    {
        // A display of 1080 by 2340 at 420 dpi is told as "1080*2340" and "420". The invariant
        // culture keeps the text the same on each device.
        var (size, dpi) = (device.MainDisplaySize, device.MainDisplayDpi);
        trackService.LogAssociate(
            "screen_details",
            "",
            new Taxonomy(null, null, Invariant($"{size.Width:0}*{size.Height:0}"), Invariant($"{dpi:0}"))
        );
    }

    private void TellLanguage()
    {
        var now = TimeUtil.CurrentTimestamp();
        // Both sides are in seconds. The default of 7 days is 604800: after 604799 seconds this
        // still returns, after 604800 the language is told again.
        if (now - preferences.GetLong(_language) < settings.BetweenLanguageLogTimeSpan.TotalSeconds)
            return;
        trackService.LogLanguage(device.PreferredLanguage, "os_locale");
        trackService.LogDemographic(device.LocaleCode);
        preferences.SetLong(_language, now);
        preferences.Save();
    }
}
