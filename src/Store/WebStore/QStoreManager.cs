/*
 * Opens the browser store for the logged-in player and keeps his inventory up to date afterwards.
 * HandleStoreOpen checks the login and the link, fetches a token, sets _syncsUntil, subscribes to
 * warm launches and opens the store's gateway. Each warm launch up to that time fetches the
 * inventory again; a later one, or HandleStoreReturn, ends the subscription. The class also
 * answers which parts of the store are switched on and what was bought there.
 */
using System.Web;
using Lexaloo.Common.Time;

namespace Lexaloo.Store;

/// <summary>Leads to the store in the browser, and knows what the player has bought there.</summary>
public sealed class QStoreManager : InjectableBase, IEventSubscriber<WarmLaunchedEvent>
{
    private const string QStoreOriginBuyKey = "BRISKO_STORE";
    private const string DefaultContent = "DEFAULT";
    private const long DefaultPurchaseCoinsSyncEagerTimeMs = 15 * TimeUtils.MinuteInSeconds * TimeUtils.SecondInMillis;

    private readonly IAPPurchaseService _service;
    private readonly ConfigManager _config;
    private readonly LoginManager _login;
    private readonly EconomyManager _economy;
    private readonly ExvoManager _experiments;
    private readonly FeatureProgressionManager _progress;
    private readonly IProtoDatabase _rows;
    /// <summary>
    /// Server time in milliseconds up to which warm launches fetch the inventory.
    /// </summary>
    private long _syncsUntil;

    public QStoreManager(
        IAPPurchaseService service,
        ConfigManager config,
        LoginManager login,
        EconomyManager economy,
        ExvoManager experiments,
        FeatureProgressionManager progress,
        IProtoDatabase rows
    )
    {
        (_service, _config, _login, _economy) = (service, config, login, economy);
        (_experiments, _progress, _rows) = (experiments, progress, rows);
        Init(config, login, economy, experiments, progress);
    }

    /// <summary>The store's host; empty where there is none.</summary>
    public string Host => _rows.GetSetting("WebStoreDomain")?.StringValue ?? "";

    public bool IsEnabled => Host.Length > 0 && IsOn("enabled");

    public bool ShowStoreCard => IsOffered && IsOn("store_enabled");

    public bool ShowMiniStoreCard => IsOffered && IsOn("ministore_enabled");

    /// <summary>What the store's card says; none where the game's own words hold.</summary>
    public QStoreContentConfigModel? QStoreContentConfig =>
        LocUtils.ChooseFromLocaleMap(
            _config.CurrentConfiguration.QStoreContentConfig?.GetValueOrDefault(
                _experiments
                    .GetOptimization(ExvoOptimizations.QStore)
                    ?.GetOrDefaultVariable("store_comm_content", DefaultContent)
                    ?? DefaultContent
            )
        );

    /// <summary>
    /// Only the cards wait for the player's progress; links are followed on IsEnabled alone.
    /// </summary>
    private bool IsOffered => IsEnabled && _progress.IsFeatureUnlocked(MilestoneFeatureNames.QStore);

    /// <summary>Opens the store as the player who is logged in. Nobody else than the store's own host learns who that is.</summary>
    /// <param name="link">Came from the store, and tells it which of its visitors this is.</param>
    public async Task HandleStoreOpen(Uri link)
    {
        if (!_login.IsLoggedIn.Value)
        {
            QStoreTaxonomy.TrackBounceAuth("noauth");
            return;
        }
        var query = HttpUtility.ParseQueryString(link.Query);
        // Both values must be there and not empty. Parsing decodes them, which is why they are
        // escaped again for the new address.
        if (query["duuid"] is not { Length: > 0 } visitor || query["qt"] is not { Length: > 0 } visit)
        {
            QStoreTaxonomy.TrackBounceAuth("badurl");
            return;
        }
        // Kept because somebody else may log in while the token is fetched, and a token must not
        // be sent with another player's id.
        var player = _login.Pid;
        if (await _service.GetQStoreToken() is not { Length: > 0 } token || player != _login.Pid)
        {
            QStoreTaxonomy.TrackBounceAuth("noauth");
            return;
        }
        QStoreTaxonomy.TrackBounceAuth(null);
        // Set, like the subscription, before the browser opens, so that the first way back is
        // already covered.
        _syncsUntil =
            TimeUtils.ServerUnixMS()
            + (_config.CurrentConfiguration.QStorePurchaseCoinSyncEagerTimeInMs ?? DefaultPurchaseCoinsSyncEagerTimeMs);
        SessionEvents.Add<WarmLaunchedEvent>(this);
        string[] values =
        [
            $"duuid={Uri.EscapeDataString(visitor)}",
            $"qt={Uri.EscapeDataString(visit)}",
            $"game_player_id={player}",
            $"token={Uri.EscapeDataString(token)}",
        ];
        // Built from Host and not from the link, so the token goes where the settings point.
        Lightbox.Host.OpenAddress($"https://{Host}/connect/gateway?{string.Join('&', values)}");
    }

    public void HandleStoreReturn()
    {
        // The store's own link back makes further waiting for warm launches needless; one last
        // fetch follows.
        SessionEvents.End();
        _economy.FetchCurrentUserInventory().DoNotAwait(Log<QStoreManager>.Instance);
    }

    /// <summary>The player may have bought coins meanwhile.</summary>
    public void OnEvent(WarmLaunchedEvent eventData)
    {
        // If the store was opened at 1,000,000 with the default of 900,000, a launch at 1,900,000
        // still fetches and one at 1,900,001 ends it.
        if (TimeUtils.ServerUnixMS() > _syncsUntil)
            SessionEvents.End();
        else
            _economy.FetchCurrentUserInventory().DoNotAwait(Log<QStoreManager>.Instance);
    }

    /// <returns>None when it didn't come.</returns>
    public async Task<IReadOnlyList<TransactionHistory>?> FetchTransactionHistory(long since)
    {
        // A failed answer gives null, a successful one without purchases an empty list;
        // QStoreUIManager moves its mark only for the latter. The start is inclusive, so a
        // purchase made exactly then comes again.
        var answer = await _service.FetchTransactionHistory(since);
        return answer is { IsSuccessful: true, ResponseValue: { } history }
            ?
            [
                .. (history.TransactionHistory ?? []).Where(bought =>
                    bought.TransactionDate >= since && bought.Store == QStoreOriginBuyKey
                ),
            ]
            : null;
    }

    protected override void InitializeDefaults() => _syncsUntil = 0;

    private bool IsOn(string variable) => _experiments.IsOn(ExvoOptimizations.QStore, variable);
}
