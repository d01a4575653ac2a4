/*
 * Connects the ad engine to the game: Create builds the DRAVManager out of services from the kit,
 * and Describe states for which player and app version it works. Session, network, language and
 * banner room are handed over as callbacks, so they are read when the engine asks and not when it
 * is built. Describe fixes the ids at the moment of the call, and only the login behind them is
 * looked up later. Links from the ad layer end in Follow.
 */
using Brisko.Ads.Engine;
using Brisko.Core;
using Brisko.Core.Net;
using Brisko.Core.Platform;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;

namespace Lexaloo.Store;

/// <summary>Puts the ads together.</summary>
internal static class AdStart
{
    public static DRAVManager Create(ModelRoot root, IConsentPlatform? consent, INativeAdLayer? device)
    {
        var kit = root.Plenk;
        var client = kit.Get<ServiceClientBase>();
        var info = kit.Get<DeviceInfoBase>();
        var network = kit.Get<NetStatusBase>();
        // AdsManager takes the finished DRAVManager in its constructor, so the banner room can
        // only be asked for later, through a callback.
        var layer = new AdLayer(
            link => Follow(root, link).DoNotAwait(Log<AdLayer>.Instance),
            () => root.AdsManager.BannerRoom
        );
        return new(
            new(
                kit.Get<WebClientBase>(),
                client.Settings.BriskoServiceUrl,
                info,
                kit.Get<PreferencesBase>(),
                kit.Get<IHeartBeat>(),
                layer,
                root.NewChance()
            )
            {
                ConsentPlatform = consent,
                NativeLayer = device,
                FindLanguage = LocUtils.GetCurrentLanguageCode,
                CanReport = () => network.IsOnline && client.Session is { HasToken: true },
                OpenReports =
                    info.PersistentDataPath == ""
                        ? null
                        : settings =>
                            ReportService.OpenStorage(
                                kit.Get<ThreadDispatcherBase>(),
                                info.PersistentDataPath,
                                settings
                            ),
            }
        );
    }

    /// <summary>The player who is logged in, as the ad server may know him.</summary>
    public static DravContext Describe(ModelRoot root)
    {
        var app = root.Plenk.Get<PlenkSettings>();
        var client = root.Plenk.Get<ServiceClientBase>();
        var login = root.LoginManager;
        // Kept for comparison: a context made for player 7 yields no login once HqxId is 8, even
        // if there is a session by then.
        var player = login.HqxId;
        return new(
            app.AppId,
            app.AppVersion,
            new()
            {
                AppNetworkUserId = $"{player}",
                HqxId = $"{player}",
                PlayerId = $"{login.Pid}",
                // What is still under way for one player isn't said in the name of the next.
                FindAuthInfo = () => login.HqxId == player ? Describe(client.Session) : null,
            },
            new Dictionary<string, string> { ["version"] = app.AppVersion }
        );
    }

    /// <summary>
    /// A session whose token is null counts as none.
    /// </summary>
    private static UserAuthInfo? Describe(ServiceSession? session) =>
        session is { Token: { } token } ? new($"{session.Snid}", $"{session.Vrid}", token) : null;

    /// <summary>
    /// The game's own deep links come first. Of the rest, only those that begin with https in small
    /// letters open outside; others are dropped silently.
    /// </summary>
    private static async Task Follow(ModelRoot root, string link)
    {
        if (await root.DeepLinkManager.CanHandleLink(link))
            await root.DeepLinkManager.HandleLink(link);
        else if (link.StartsWith("https://", StringComparison.Ordinal))
            Host.OpenAddress(link);
    }
}
