/*
 * Runs the purchase kit as the app would, against a given address, with a bridge in place of the
 * native billing plugin. Buy starts a purchase, the bridge answers through registered callbacks,
 * and a completed purchase is finished only after the transaction history has been fetched. Work
 * for the main thread moves on only during Run, so the caller decides how far a purchase gets.
 * Folder and preferences come from outside and can outlive the instance.
 */
using Brisko.Core.Net;
using Brisko.Core.Net.Engine;
using Brisko.Core.Platform;
using Brisko.Core.Util;
using Brisko.Payments.IAP;
using Brisko.Payments.IAP.Impl;
using Brisko.Plenk.Services.Common;
using Lexaloo.App;
using Lexaloo.Tests.Kit;

namespace Lexaloo.Tests;

/// <summary>
/// One run of the app on a device: the purchase kit, and what the game does with what it tells. It lives as long as its
/// main thread is run, so a kill needs no good-bye.
/// </summary>
internal sealed class Buyer : INativePlugins, IDisposable
{
    /// <summary>
    /// Web client, service client and purchaser share this dispatcher, so their callbacks all wait
    /// for the same Run.
    /// </summary>
    private readonly ManualDispatcher _mainThread = new();
    private readonly EngineWebClient _web;
    private readonly ServiceClient _client;
    private readonly InAppPurchaserBase _purchaser;
    /// <summary>
    /// A callback's position is its id, so entries must not be removed or reordered.
    /// </summary>
    private readonly List<Action<Dictionary<string, object?>?>> _callbacks = [];
    private readonly PreferencesBase _preferences;

    public Buyer(
        string address,
        string folder,
        PreferencesBase preferences,
        IPurchaseSheet sheet,
        ServiceSession player
    )
    {
        Sheet = sheet;
        _preferences = preferences;
        _web = new EngineWebClient(new NetSettings { DefaultTimeoutTimeSpan = TimeSpan.Zero }, _mainThread);
        _client = new ServiceClient(
            _web,
            new ServicesSettings.Builder
            {
                BriskoAppId = "7",
                BriskoServiceUrl = address,
                AllowCustomServiceUrl = true,
                ServiceTimeoutTimeSpan = TimeSpan.Zero,
                ThreadDispatcher = _mainThread,
            }.Build(),
            new DeviceInfoDefault()
        );
        _client.SetSession(ReadAgain(player));
        var settings = new InAppPurchaseSettings
        {
            CatalogHost = address,
            BriskoAppId = "7",
            Folder = folder,
            InitializeInAppPurchaserOnConstruct = false,
            // A busy machine may need any time.
            StoreInitTimeout = TimeSpan.FromDays(1),
            StoreFetchProductsTimeout = TimeSpan.FromDays(1),
            ThreadDispatcher = _mainThread,
        };
        _purchaser = new InAppPurchaser(
            new CatalogService(_web, settings),
            new InAppPurchaseService(_client, settings, new DeviceInfoDefault()),
            new SilentTrackService(),
            settings,
            preferences,
            _client,
            this,
            null
        );
        // Subscribed before Initialize, which the settings keep out of the constructor, so that a
        // purchase completed while initializing is heard too.
        _purchaser.PurchaseCompleted += (_, purchase) => _ = Finish(purchase.TransactionId);
        _purchaser.Initialize();
    }

    private IPurchaseSheet Sheet { get; }

    /// <summary>
    /// The session has to be changed before the restore, so that open purchases are looked for as
    /// the new player.
    /// </summary>
    public void LogIn(ServiceSession player)
    {
        _client.SetSession(ReadAgain(player));
        _purchaser.RestorePurchases();
    }

    /// <returns>Ends with the store's answer.</returns>
    public Task Buy(string productId) => _purchaser.Purchase(new PurchaseRequest(productId));

    public Task Run(Func<bool> until) => _mainThread.RunUntil(until);

    /// <summary>
    /// Whatever class name is asked for, the billing bridge is made. There must be at least two
    /// arguments, the second a string.
    /// </summary>
    INativePlugin INativePlugins.Create(string className, params object?[] arguments) =>
        new GooglePlayBillingBridge(_client, Sheet, _preferences, (string)arguments[1]!, Answer);

    /// <summary>
    /// The first callback gets "0", the second "1"; Answer turns the text back into the index.
    /// </summary>
    string INativePlugins.RegisterCallback(Action<Dictionary<string, object?>?> callback)
    {
        _callbacks.Add(callback);
        return $"{_callbacks.Count - 1}";
    }

    void INativePlugins.UnregisterCallback(string id) { }

    public void Dispose() => _web.Dispose();

    /// <summary>Each run has its own.</summary>
    private static ServiceSession ReadAgain(ServiceSession player)
    {
        var session = new ServiceSession(
            player.Password,
            player.Vrid,
            player.Snid,
            player.Snuid,
            player.DeviceIdentifier
        );
        session.SetToken(player.Token!, player.Expires);
        return session;
    }

    /// <summary>
    /// If the history request fails, the transaction is left unfinished, so that a later restore
    /// can take it up again. Nobody awaits this task.
    /// </summary>
    private async Task Finish(string transactionId)
    {
        var path = $"hqx/transaction_history?transaction_identifier={transactionId}";
        if ((await _client.RequestString(path, WebMethod.Get)).IsSuccessful)
            await _purchaser.FinishTransaction(transactionId);
    }

    /// <summary>
    /// Expects JSON whose callbackId is one of the numbers given out above. If data isn't an
    /// object, the callback gets null.
    /// </summary>
    private void Answer(string text)
    {
        var answer = (Dictionary<string, object?>)Brisko.Core.JsonUtil.Json.Deserialize(text)!;
        _callbacks[int.Parse((string)answer["callbackId"]!)](answer["data"] as Dictionary<string, object?>);
    }
}
