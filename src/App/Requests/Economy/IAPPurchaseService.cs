using System.Text;
using Brisko.Core.QLogger;
using Brisko.Core.Util;
using Brisko.ObservableFramework;
using Brisko.Plenk.Services.Common;
using Lexaloo.Common.Identifiers;
using Lexaloo.Common.Json;
using Lexaloo.Common.Observables;
using Lexaloo.Common.Time;
using Lexaloo.Wire;
using Newtonsoft.Json;

namespace Lexaloo.App;

/// <summary>
/// What the game's back end knows of purchases for money, and the session in which the player buys. It is another one than
/// that of the game, made with a token of its own.
/// </summary>
public sealed class IAPPurchaseService(
    IQSRService service,
    ServiceClientBase serviceClient,
    ServiceClientLexaNetworkAppId iapServiceClient
) : HqxClient(service)
{
    private const string ProductsDoNotMatch = "package products do not match";
    private const string NetworkOfTheGame = "22";

    /// <summary>A purchase takes its time, and the token must last for it.</summary>
    private static readonly TimeSpan ExpiringSoon = TimeSpan.FromMinutes(30);

    private readonly Observable<ServiceSession?> _currentIapSession = new(null);

    public bool HasCurrentIapSession => _currentIapSession.Value is not null;

    public Task WhenCurrentIapSession => _currentIapSession.WhenValueIsNotNullAsync();

    /// <summary>Makes sure that the player can buy for a while.</summary>
    /// <param name="cachedToken">Used if it's still good, and replaced if not.</param>
    /// <param name="requestNewToken">Whether the one that there is has been refused.</param>
    public async Task<bool> AcquireIapSession(
        ExpiringToken cachedToken,
        IReadOnlyObservable<bool> isOnline,
        bool requestNewToken
    )
    {
        var soon = TimeUtils.ServerDateTime() + ExpiringSoon;
        if (!requestNewToken && _currentIapSession.Value?.Expires > soon)
            return true;
        if (requestNewToken || cachedToken.Token is null || cachedToken.Expires <= soon)
        {
            await isOnline.WhenValueIsTrueAsync();
            var answer = await FetchQStoreToken();
            if (!answer.IsSuccessful || answer.ResponseValue is not { Token: { } token } fresh)
            {
                Log<IAPPurchaseService>.Error("Failed to retrieve qstore token {0}", answer);
                return false;
            }
            (cachedToken.Token, cachedToken.Expires) = (token, TimeUtil.TimestampToDateTime(fresh.Expiry));
        }
        // The player may have logged out meanwhile.
        if (serviceClient.Session is not { } player)
            return false;
        var session = new ServiceSession(
            player.Password,
            player.Vrid,
            player.Snid,
            player.Snuid,
            player.DeviceIdentifier
        );
        session.SetToken(cachedToken.Token, cachedToken.Expires);
        iapServiceClient.SetSession(session);
        _currentIapSession.Value = session;
        return true;
    }

    /// <returns>None when the back end gives none.</returns>
    public async Task<string?> GetQStoreToken()
    {
        var answer = await FetchQStoreToken();
        return answer.IsSuccessful ? answer.ResponseValue?.Token : null;
    }

    public void ClearOverrideSession()
    {
        _currentIapSession.Value = null;
        iapServiceClient.SetSession(null);
    }

    /// <summary>
    /// Whether the package is still what the player sees; only a clear no counts. The next purchase of its store product
    /// then means this package.
    /// </summary>
    public async Task<bool> ValidateProductsMatch(
        string packageIdentifier,
        string? mtxIdentifier,
        string? usdCost,
        IReadOnlyList<PackageProductMetaData> products,
        string appId,
        HqxId userId
    )
    {
        var package = new
        {
            package_identifier = packageIdentifier,
            package_products = products,
            transaction = new
            {
                amount_usd = usdCost,
                game_id = appId,
                pkg_id = mtxIdentifier,
                sn_id = NetworkOfTheGame,
                uid = userId.Value,
            },
        };
        var text = JsonConvert.SerializeObject(package, LexaJsonSerializer.ServerResponseSettings);
        var answer = await Post<EmptyResponse>(
            "risk/validate_products",
            new { game_type = Settings.GameType, msg = Convert.ToBase64String(Encoding.UTF8.GetBytes(text)) }
        );
        return ServiceClientUtils.GetHqxServiceError(answer)?.Error != ProductsDoNotMatch;
    }

    /// <summary>Fails until the player has got what he paid for.</summary>
    /// <returns>All that he has now.</returns>
    public Task<ServiceClientResult<CurrentUserInventoryResponse>> ConfirmTransactionFulfillment(
        string transactionIdentifier
    ) =>
        Get<CurrentUserInventoryResponse>(
            "transaction_history",
            [("transaction_identifier", transactionIdentifier)],
            hash: transactionIdentifier
        );

    /// <param name="lastRetrievedTimestamp">Only what was bought later is told.</param>
    public Task<ServiceClientResult<TransactionHistoryResponse>> FetchTransactionHistory(long lastRetrievedTimestamp) =>
        Get<TransactionHistoryResponse>(
            "qstore_transaction_history",
            [("last_retrieved_timestamp", lastRetrievedTimestamp)]
        );

    private async Task<ServiceClientResult<QStoreTokenResponse>> FetchQStoreToken()
    {
        await serviceClient.WaitForReady();
        return await Get<QStoreTokenResponse>("users/qstore_token");
    }
}
