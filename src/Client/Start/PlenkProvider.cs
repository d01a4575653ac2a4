/*
 * Builds the dependency kit for one place: it registers the modules, sets the objects that exist
 * already, lets the tunables change several settings, and adds factories that fetch what they need
 * from the kit. The caller's action runs after that, then the place's own change, and at last the
 * kit is built and its dependencies validated. StartSequence may call this a second time with
 * cleared tunables, which works because each call begins with a new builder. On the way, stored
 * accounts move from the general preferences to the host's account store.
 */
using Brisko.Authentication;
using Brisko.Core;
using Brisko.Core.EngineUtil;
using Brisko.Core.Net;
using Brisko.Core.Net.Engine;
using Brisko.Core.Util;
using Brisko.Metrics.Analytics;
using Brisko.Payments.IAP;
using Brisko.Payments.IAP.Impl;
using Brisko.Plenk.Services.Common;
using Brisko.Plenk.Services.Hublet;
using Brisko.Plenk.Services.Log;
using Brisko.Plenk.Services.Protection;
using Brisko.Plenk.Services.Track;
using Brisko.ProtoDB;
using Brisko.Schedulers;
using Lexaloo.App;
using Lexaloo.Game;
using Lexaloo.Store;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Client;

/// <summary>Makes the kit of a place with the game's own settings.</summary>
internal static class PlenkProvider
{
    /// <param name="set">Whatever else is there already.</param>
    public static Plenk Make(GamePlace place, IProtoDatabase database, KitTunables tunables, Action<Plenk.Builder> set)
    {
        var app = place.App;
        var kit = new Plenk.Builder(new PlenkSettings(app.MasterAppId, app.AppId, app.BuildFullVersion));
        kit.Register<PlenkDependencyLexalooServices>();
        kit.Register<PlenkDependencyLexalooGrpc>();
        kit.Register<PlenkDependencyLogin>();
        kit.Register<PlenkDependencyServicesLog>();
        kit.Register<PlenkDependencyCoreNetEngine>();
        kit.Register<PlenkDependencyCoreUtilEngine>();
        kit.Set(app);
        kit.Set(place.Files);
        kit.Set(database);
        kit.Set<Scheduler>(new SchedulerUnsortedList(static () => TimeSpan.FromSeconds(Clock.RealNow)));
        kit.Set(
            tunables.ApplyTo(
                new NetSettings
                {
                    ActiveCheckUrl = place.HealthUrl,
                    // Another program may have taken its address, and would get the player's token.
                    MayReach = address => address.IsLoopback ? place.Backend.WhenFound() : Task.FromResult(true),
                }
            )
        );
        kit.AddDecorator<AnalyticsSettings>((_, settings) => tunables.ApplyTo(settings));
        // The app id is put in first, so the tunables are applied to settings that have it
        // already.
        kit.AddDecorator<BatchedTrackSettings>(
            (_, settings) => tunables.ApplyTo(settings with { OverrideAppId = app.AppId })
        );
        kit.AddDecorator<InAppPurchaseSettings>((_, settings) => tunables.ApplyTo(settings));
        // The line takes just the host from the server's address; its port is the place's own. The
        // jitter gets a Random of its own, seeded from the kit's, so the two don't share one
        // instance.
        kit.SetFactory(made =>
            new HubletSettings.Builder
            {
                Host = new Uri(place.ServerUrl).Host,
                Port = place.LinePort,
                JitterRandom = new Random(made.Get<Random>().Next()),
            }.Build()!
        );
        kit.SetFactory(all =>
            new ServicesSettings.Builder
            {
                BriskoAppId = app.AppId,
                BriskoNetworkAppId = app.AppId,
                BriskoServiceUrl = place.ServerUrl,
                AllowCustomServiceUrl = true,
                ThreadDispatcher = all.Get<ThreadDispatcherBase>(),
            }.Build()
        );
        kit.SetFactory<INativePlugins>(all => new NativePlugins(
            all.Get<RenewedLoginClient>(),
            new PurchaseSheet(),
            all.Get<PreferencesBase>()
        ));
        kit.SetFactory<AccountStoreBase>(all => new AccountStorePreferences(
            AccountsOf(all.Get<PlenkSettings>().AppId, all.Get<PreferencesBase>()),
            all.Get<ProtectedText>(),
            all.Get<PlenkSettings>().AppId
        ));
        set(kit);
        // Runs after the caller's action, so the place has the last word before the kit is built.
        place.Change?.Invoke(kit);
        return kit.Build(validateDependencyUnions: true);
    }

    /// <param name="former">Where they lay among all else.</param>
    private static EnginePreferences AccountsOf(string appId, PreferencesBase former)
    {
        var accounts = new EnginePreferences(Host.Current.Accounts);
        var key = AccountStorePreferences.KeyOf(appId);
        // Accounts that are already in the new store win, and the old ones then stay untouched.
        // With nothing in either place there is nothing to move.
        if (accounts.HasKey(key) || !former.HasKey(key))
            return accounts;
        // Saved in the new store before the old entry is deleted: if saving throws, the accounts
        // still lie where they were, and the next start tries again.
        accounts.SetString(key, former.GetString(key));
        accounts.Save();
        former.DeleteKey(key);
        return accounts;
    }
}
