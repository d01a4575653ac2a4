using Brisko.Ads.Engine;
using Brisko.Core;
using Brisko.Core.Net;
using Brisko.Core.Platform;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;

namespace Lexaloo.Store;

/// <summary>Puts the ad engine together for the player who is logged in.</summary>
internal static class AdStart
{
    /// <returns>None when the ad server has no use for the engine, or doesn't answer.</returns>
    public static async Task<IAdFactory?> Begin(ModelRoot root)
    {
        var kit = root.Plenk;
        var client = kit.Get<ServiceClientBase>();
        var device = kit.Get<DeviceInfoBase>();
        var preferences = kit.Get<PreferencesBase>();
        var storage = new ClientStorage(preferences);
        var server = new AdServer(
            kit.Get<WebClientBase>(),
            client.Settings.BriskoServiceUrl,
            new() { HqxId = $"{root.UserManager.CurrentUser?.HqxId}", FindAuthInfo = () => Describe(client.Session) },
            new(device, kit.Get<PlenkSettings>().AppVersion, storage, LocUtils.GetCurrentLanguageCode),
            storage
        );
        if (await server.GetConfig() is not { } answer)
            return null;
        var configuration = AdEntityMapper.ToConfiguration(answer);
        if (configuration.Type == InitializationConfiguration.Implementation.Native)
            return null;
        var network = kit.Get<NetStatusBase>();
        var reports = new ReportService(
            server,
            configuration,
            kit.Get<IHeartBeat>(),
            () => network.IsOnline && client.Session is { HasToken: true },
            device.PersistentDataPath == ""
                ? null
                : settings =>
                    ReportService.OpenStorage(kit.Get<ThreadDispatcherBase>(), device.PersistentDataPath, settings)
        );
        var layer = new AdLayer(
            link => Follow(root, link).DoNotAwait(Log<AdLayer>.Instance),
            () => root.AdsManager.BannerRoom
        );
        var factory = new AdFactory(configuration, server, reports, preferences, layer, root.NewChance());
        factory.Start();
        return factory;
    }

    private static UserAuthInfo? Describe(ServiceSession? session) =>
        session is { Token: { } token } ? new($"{session.Snid}", $"{session.Vrid}", token) : null;

    private static async Task Follow(ModelRoot root, string link)
    {
        if (await root.DeepLinkManager.CanHandleLink(link))
            await root.DeepLinkManager.HandleLink(link);
        else if (link.StartsWith("https://", StringComparison.Ordinal))
            Host.OpenAddress(link);
    }
}
