/*
 * Sets up a purchaser whose surroundings are all in the test's hands. The constructor puts the
 * clock, the login and a catalogue in place; Start builds a purchaser from them, listens to its
 * events and initializes it; Dispose cleans up. Folder, preferences, client, plugins and catalogue
 * outlive a purchaser, so a second Start acts like a restart on the same device. Continuations run
 * at once on the calling thread, which lets tests check results right after a call.
 */
using Brisko.Core.Net;
using Brisko.Core.Platform;
using Brisko.Core.Util;
using Brisko.Payments.IAP;
using Brisko.Payments.IAP.Impl;

namespace Lexaloo.Tests.Services.Purchases;

/// <summary>The purchase kit on a device that a test plays: its store, the back end and the time.</summary>
internal sealed class Shop : IDisposable
{
    public const string Pack = "com.brisko.coin.550";

    /// <summary>
    /// Kept so that Dispose can give the thread back its own context.
    /// </summary>
    private readonly SynchronizationContext? _before = SynchronizationContext.Current;
    private readonly string _folder = Directory.CreateTempSubdirectory().FullName;
    private readonly CatalogHost _catalogHost = new();

    public Shop()
    {
        SynchronizationContext.SetSynchronizationContext(new SameThread());
        // Has to come before the catalogue is written, whose time is taken from the same clock.
        TimeUtil.Clock = Time;
        Client.LogIn(42);
        // "key" is also the shared key in the default Settings. Were they to differ, the catalogue
        // would be refused for its digest.
        _catalogHost.Text = CatalogText.Write([Product(Pack), Product("b")], "key", Time.GetUtcNow().UtcDateTime);
    }

    public ManualTime Time { get; } = new();

    public RecordedLog Log { get; } = new();

    public InMemoryPreferences Preferences { get; } = new();

    public StandInClient Client { get; } = new();

    public StandInPlugins Plugins { get; } = new();

    public SilentTrackService Tracked { get; } = new();

    /// <summary>What the app has heard, as in "Completed GPA.1 r1".</summary>
    public List<string> Heard { get; } = [];

    public InAppPurchaser Purchaser { get; private set; } = null!;

    /// <summary>
    /// Read when Start is called, so a change reaches only the purchaser started after it.
    /// </summary>
    public InAppPurchaseSettings Settings { get; set; } = new() { ClientSharedKey = "key", BriskoAppId = "7" };

    /// <summary>Null while the host is down.</summary>
    public string? Catalog
    {
        get => _catalogHost.Text;
        set => _catalogHost.Text = value;
    }

    public static CatalogProduct Product(string id) =>
        new()
        {
            ProductCode = id,
            ProductId = id,
            Name = id,
            UsdAmount = 4.99m,
        };

    /// <summary>Starts the app, again after a kill.</summary>
    public Shop Start(string? shippedCatalog = null)
    {
        // Initializing in the constructor is turned off because the handlers below can only be
        // attached afterwards, and events raised before that would be lost.
        var settings = Settings with { Folder = _folder, InitializeInAppPurchaserOnConstruct = false };
        Purchaser = new InAppPurchaser(
            new CatalogService(_catalogHost, settings),
            new InAppPurchaseService(Client, settings, new DeviceInfoDefault()),
            Tracked,
            settings,
            Preferences,
            Client,
            Plugins,
            shippedCatalog
        );
        // Heard is not emptied by a restart, so it goes on collecting over all purchasers of the
        // test.
        Purchaser.PurchaseCompleted += (_, e) => Hear("Completed", e, e.TransactionId);
        Purchaser.PurchasePending += (_, e) => Hear("Pending", e, $"{e.WillComplete}");
        Purchaser.PurchasePendingApprovalOccurred += (_, e) => Hear("PendingApproval", e, e.TransactionId);
        Purchaser.PurchaseCancelled += (_, e) => Hear("Cancelled", e, "");
        Purchaser.PurchaseFailed += (_, e) => Hear("Failed", e, $"{e.Error}");
        Purchaser.PurchaseWarningOccurred += (_, e) => Hear("Warning", e, e.WarningMessage);
        Purchaser.PurchaseRestored += (_, e) => Heard.Add($"Restored {e.Restored} {e.RestoredProductIds?.Count}");
        Purchaser.Initialize();
        return this;
    }

    public void Dispose()
    {
        // Null when a test never called Start. It goes before the folder, which it was given to
        // keep its files in.
        Purchaser?.Dispose();
        Log.Dispose();
        Client.Dispose();
        Directory.Delete(_folder, recursive: true);
        SynchronizationContext.SetSynchronizationContext(_before);
    }

    /// <summary>
    /// An event that belongs to no known request ends in "nobody".
    /// </summary>
    private void Hear(string outcome, PurchaseEventArgs e, string detail) =>
        Heard.Add($"{outcome} {detail} {e.PurchaseRequestInfo?.RequestId ?? "nobody"}");

    /// <summary>Whatever is awaited goes on at once, so that nothing here depends on other threads.</summary>
    private sealed class SameThread : SynchronizationContext
    {
        /// <summary>
        /// The base class would hand the work to the thread pool, and a test could then check
        /// before it was done.
        /// </summary>
        public override void Post(SendOrPostCallback d, object? state) => d(state);
    }

    private sealed class CatalogHost : WebClientBase
    {
        public string? Text { get; set; }

        /// <summary>
        /// The text is taken when the request is made, so a later change to Text leaves it alone.
        /// Method and body play no part.
        /// </summary>
        protected override WebRequestBase NewRequest(WebMethod method, string url, byte[]? bytes) =>
            new Request(url, Text);

        private sealed class Request(string url, string? text) : WebRequestBase(WebMethod.Get, url, null)
        {
            /// <summary>
            /// No text becomes a timeout, as from a host that cannot be reached; otherwise the
            /// answer is a 200.
            /// </summary>
            public override Task<WebResult> Send() =>
                Task.FromResult(
                    text == null
                        ? new WebResult(this, null, true, WebError.Timeout, "down")
                        : new WebResult(this, new BasicWebResponse(200, text))
                );

            protected override void Dispose(bool disposing) { }
        }
    }
}
