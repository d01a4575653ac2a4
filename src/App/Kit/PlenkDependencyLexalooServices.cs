/*
 * Registers the game's own services with the kit's builder and names the packages that they build
 * on. Dependencies lists those packages, and Init sets two ready-made objects, several factories
 * and one decorator. The factories receive the kit and look up their parts there, so what they
 * produce follows whatever the kit holds for those types when they run.
 */
using Brisko.Authentication;
using Brisko.Content.QLocalization;
using Brisko.Core;
using Brisko.Core.Platform;
using Brisko.Core.Util;
using Brisko.EventBus;
using Brisko.EventBus.Interfaces;
using Brisko.Metrics.Analytics;
using Brisko.Metrics.UserAcquisition;
using Brisko.Plenk.Services.Compliance;
using Brisko.Plenk.Services.Conversation.Hublet;
using Brisko.Plenk.Services.CsReport;
using Brisko.Plenk.Services.EXVO;
using Brisko.Plenk.Services.Guilds;
using Brisko.Plenk.Services.Hublet;
using Brisko.Plenk.Services.LeaderboardV2;
using Brisko.Plenk.Services.Storage;
using Brisko.ProtoDB;

namespace Lexaloo.App;

/// <summary>
/// All packages of the kit that the game uses, and its own services. Shipped files, a database and the device's plug-ins
/// are set too.
/// </summary>
public sealed class PlenkDependencyLexalooServices : Plenk.Dependency
{
    public override IReadOnlyList<Type> Dependencies =>
        [
            typeof(PlenkDependencyServicesHublet),
            typeof(PlenkDependencyServicesConversationHublet),
            typeof(PlenkDependencyAuthentication),
            typeof(PlenkDependencyServicesStorage),
            typeof(PlenkDependencyServicesLeaderboards),
            typeof(PlenkDependencyServicesExvo),
            typeof(PlenkDependencyServicesGuildsHublet),
            typeof(PlenkDependencyContentLocalization),
            typeof(PlenkDependencyServicesCompliance),
            typeof(PlenkDependencyServicesCsReport),
            typeof(PlenkDependencyRequests),
            typeof(PlenkDependencyPurchases),
            typeof(PlenkDependencyMetricsAnalytics),
            typeof(PlenkDependencyMetricsUserAcquisition),
        ];

    public override void Init(Plenk.Builder plenkBuilder)
    {
        plenkBuilder.SetFactory<IEventBus>(kit => new ThreadDispatcherEventBus(kit.Get<ThreadDispatcherBase>()));
        // Holds nothing but defaults, such as version "99.99" and build type "dev". The service
        // settings below ask the kit for AppInfo instead of capturing this instance.
        plenkBuilder.Set(new AppInfo());
        // The seed is the milliseconds since the system started, so the sequence normally differs
        // from run to run.
        plenkBuilder.Set(new Random(Environment.TickCount));
        plenkBuilder.SetFactory(kit => SettingsOf(kit.Get<AppInfo>(), kit.Get<DeviceInfoBase>()));
        // Without a persistent folder the cache gets null: combining an empty path would give the
        // relative "FilesCache", which lands in the working directory. The cached assets are
        // passed as a function, so the database is asked only when that is called, not while the
        // cache is constructed.
        plenkBuilder.SetFactory(kit => new FilesCache(
            kit.Get<DeviceInfoBase>().PersistentDataPath is { Length: > 0 } folder
                ? Path.Combine(folder, "FilesCache")
                : null,
            () => kit.Get<IProtoDatabase>().GetDataByType<ProtoAssetCache>().Values
        ));
        plenkBuilder.AddDecorator<TranslatorSettings>((kit, settings) => settings.In(kit.Get<IShippedFiles>()));
        plenkBuilder.SetFactory(kit => new LocalizationManager(
            kit.Get<LocaleSelectorBase>(),
            kit.Get<TranslatorBase>(),
            kit.Get<DeviceInfoBase>()
        ));
    }

    /// <summary>
    /// Any form factor but Tablet takes the phone bundle. BundleVersion is the short version, while
    /// DlcAppVersion falls back to the full one when unset, so a default AppInfo gives "99.99" and
    /// "99.99.00".
    /// </summary>
    private static QSRServiceSettings SettingsOf(AppInfo app, DeviceInfoBase device) =>
        new()
        {
            BundleName = device.FormFactor == FormFactor.Tablet ? app.HqxBundleNameTablet : app.HqxBundleNamePhone,
            BundleVersion = app.BuildVersion,
            GameType = app.GameType,
            HqxServer = app.HqxServer,
            PlaytestEnvironment = app.PlaytestEnvironment,
            NetworkAccountServer = app.NetworkAccountServer,
            DlcAppVersionHash = app.DlcAppVersion,
            ClientDLCVersion = app.ClientDLCVersion,
        };
}
