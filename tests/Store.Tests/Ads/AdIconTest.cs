/*
 * Follows the calls that reach the device's ad layer while an ad icon lies on the home screen. The
 * app gets an AdsManager whose native layer is DeviceWithAds, which answers the start of the SDK
 * and records the icon calls. The test opens home, adds the icon, then covers and uncovers it, and
 * after each step compares the whole record, so a call too many fails as well as one too few.
 */
using System.Numerics;
using Brisko.Ads.Engine;
using Brisko.Core.Net;
using Brisko.Core.Platform;
using Brisko.Core.Util;
using Brisko.ProtoDB;
using Lexaloo.App;
using Lexaloo.Board;
using Lexaloo.Common.Events;
using Lexaloo.Game;
using Lexaloo.Store;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests.Store;

public sealed class AdIconTest : IDisposable
{
    private readonly DeviceWithAds _device = new();
    private readonly TestApp _app;

    public AdIconTest() =>
        _app = new TestApp(table =>
            table
                .AddAllBelowFeatures()
                .AddFeaturesBeside<GameboardViewModel>()
                .AddStore()
                .Add(root => new AdsManager(
                    new(
                        new(
                            root.Plenk.Get<WebClientBase>(),
                            "",
                            root.Plenk.Get<DeviceInfoBase>(),
                            root.Plenk.Get<PreferencesBase>(),
                            root.Plenk.Get<IHeartBeat>(),
                            new AdLayer(static _ => { }, static () => null),
                            new Random(1)
                        )
                        {
                            // Sends what would go to the platform's ad SDK to the recording
                            // device.
                            NativeLayer = _device,
                        }
                    )
                    {
                        IsImplementationExperimentationEnabled = false,
                    },
                    static () => new("7", "1", new(), new Dictionary<string, string>()),
                    root.ConfigManager,
                    root.EconomyManager,
                    root.ExvoManager,
                    root.Get<AdsThrottlingManager>,
                    root.Plenk.Get<IProtoDatabase>(),
                    root.IsOnline
                ))
        );

    public void Dispose() => _app.Dispose();

    [Fact]
    public void The_devices_icon_lies_on_home_while_nothing_covers_it()
    {
        // These rows must be there before Play, since the app reads its settings and routes from
        // them.
        _app.AddRows(
            new ProtoSetting { Id = "DravDapAdName", StringValue = "icon" },
            // Home itself isn't needed.
            new ProtoNavigationRoute { Id = "ToColdLaunch", Route = NavigationRoute.ColdLaunch }
        );
        var navigation = _app.Get<NavigationManager>();
        var ads = _app.Get<AdsManager>();
        _app.Play();
        _app.Until(() => ads.IsDravSdkInitialized.Value);
        // The variables are changed in place through the cast, before the icon exists, so that it
        // finds its position and size when it is added.
        var variables =
            (IDictionary<string, string>)
                _app.Get<ExvoManager>().GetOptimization(ExvoOptimizations.DRAVDynamicAdPlacement)!.Variables!;
        (variables["enabled"], variables["x"], variables["y"]) = ("true", "10", "20");
        (variables["width"], variables["height"]) = ("60", "40");
        GameEventBus.Instance.Dispatch(new ColdLaunchEvent());
        _app.Until(() => navigation.CurrentRoute.Value is not null);
        var icon = new SceneObject("Icon", DesignScreen.Make());
        // With anchors and pivot at zero, the box is placed from the lower left corner of its
        // parent.
        icon.Box!.AnchorMin = icon.Box.AnchorMax = icon.Box.Pivot = Vector2.Zero;
        icon.Add<AdsDAPIconVisibility>();
        _app.Run(0.5);
        // Positions are given in units of 1/160 inch and counted from below, while the device
        // counts pixels from above. The top edge is therefore 20 + 40 = 60 units above the bottom.
        // At 320 dpi and a height of 1920, scale is 2 and the call reads "showDAPIcon DapGamelist
        // 20 1800 120 80".
        var scale = Display.Dpi / 160;
        var shown = $"showDAPIcon DapGamelist {10 * scale} {Display.Height - 60 * scale} {60 * scale} {40 * scale}";
        Assert.Equal([shown], _device.Calls);

        // No frame runs between the change and the check: the icon must react to the property at
        // once.
        ads.IsInlineNotificationShowing = true;
        Assert.Equal([shown, "hideDAPIcon"], _device.Calls);
        ads.IsInlineNotificationShowing = false;
        Assert.Equal([shown, "hideDAPIcon", shown], _device.Calls);

        // A dialog covers home as well, but here the app gets half a second before the check.
        _app.Get<DialogManager>().SpawnStandardErrorDialog();
        _app.Run(0.5);
        Assert.Equal([shown, "hideDAPIcon", shown, "hideDAPIcon"], _device.Calls);
    }

    private sealed class DeviceWithAds : INativeAdLayer
    {
        public event Action<string, string>? MessageReceived;

        public List<string> Calls { get; } = [];

        /// <summary>
        /// Answers "start" with the event before it returns, without which the test would wait in
        /// vain for the SDK. Names that don't end in "DAPIcon" aren't recorded, yet get the same 1.
        /// </summary>
        public object? Call(string method, params object?[] arguments)
        {
            if (method == "start")
                MessageReceived?.Invoke("OnMediatorSdkInitializationFinished", "own:ready");
            // Leaves out the first argument and puts the method's name in its place, so a call
            // with one argument is recorded as its name alone.
            if (method.EndsWith("DAPIcon", StringComparison.Ordinal))
                Calls.Add(string.Join(' ', arguments.Skip(1).Prepend(method)));
            return 1;
        }
    }
}
