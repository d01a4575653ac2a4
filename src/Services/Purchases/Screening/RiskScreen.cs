/*
 * Turns the answer to an opened purchase into two separate verdicts, where true means that the
 * purchase must stop. The risk verdict reads the screen result in the answer, asks the back end
 * again if that result is negative, and falls back on the cache when the purchase couldn't be
 * opened. Clear answers are written to the cache, which feeds that fallback later. The verdict on
 * authorization uses neither the cache nor another request.
 */
using Brisko.Core.QLogger;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;
using Brisko.Plenk.Services.Track;

namespace Brisko.Payments.IAP.Impl;

/// <summary>Reads in the back end's answer to an opened purchase whether the player may buy.</summary>
internal sealed class RiskScreen(
    InAppPurchaseService service,
    ServiceClientBase serviceClient,
    TrackServiceBase trackService,
    ScreenCache cache,
    string storeName
)
{
    private static readonly string[] VendorsWithoutAuthorization = ["BRAINTREE", "STRIPE"];

    /// <summary>
    /// Worked out on each use, so the cache entry that is read or written follows the current
    /// session.
    /// </summary>
    private string Player => $"{serviceClient.Session?.Vrid}";

    public async Task<bool> IsRiskPurchaseRejected(InAppPurchaseServiceResult opened)
    {
        if (!opened.IsSuccessful)
        {
            Log<RiskScreen>.Info(
                "Risk Check - Initialize purchase task was unsuccessful. Checking cached screen result. initialize_purchase_task=unsuccessful"
            );
            trackService.LogStep("purchase", "initialize_purchase", "cached result used");
            // The cache says who may buy, so its answer is turned round: no entry, an old one or a
            // stored no all reject.
            return !cache.MayBuy(Player);
        }
        LogIfFailed(opened, "location_result", "Initialize Purchase Location - Failed msg={0}");
        LogIfFailed(opened, "custom_attributes_result", "Initialize Purchase Metadata - Failed msg={0}");
        // Without a screen result the purchase is rejected at once, with no second screen and with
        // the cache left as it was.
        if (CollectionsUtil.GetDictionary(opened.Response, "screen_result") is not { } screen)
        {
            Log<RiskScreen>.Info("Initialize Purchase Screen - Warning msg=screen result not present");
            return true;
        }
        if (CollectionsUtil.GetBool(screen, "success"))
        {
            Remember(true);
            return false;
        }
        Log<RiskScreen>.Warn(
            "Screen result false in initialize purchase result. Calling Screen. code=risk_rejected_transaction method=purchase message={0}",
            CollectionsUtil.GetString(screen, "error")
        );
        return !await PassesSecondScreen();
    }

    public static bool IsPrePurchaseRejected(InAppPurchaseServiceResult opened)
    {
        // One vendor from the list is enough to skip the look at auth_result. The names must match
        // in case too.
        if (Vendor.ReadAll(opened.Response).Exists(vendor => VendorsWithoutAuthorization.Contains(vendor.Name)))
            return false;
        // A missing auth_result lets the purchase go on, unlike a missing screen_result in the
        // risk check.
        if (CollectionsUtil.GetDictionary(opened.Response, "auth_result") is not { } authorization)
            return false;
        if (CollectionsUtil.GetBool(authorization, "success"))
            return false;
        Log<RiskScreen>.Error(
            "Unauthorized transaction. code=unauthorized_transaction method=purchase message={0}",
            CollectionsUtil.GetString(authorization, "error")
        );
        return true;
    }

    private async Task<bool> PassesSecondScreen()
    {
        var answer = await service.ScreenUser(storeName);
        if (!answer.IsSuccessful)
        {
            Log<RiskScreen>.Error(
                "ScreenUser failed. Unable to proceed with purchase. code=screen_user_failed Error={0}",
                answer.ErrorInfo.Message
            );
            // No verdict came, so this purchase stops, but an earlier yes stays in the cache.
            return false;
        }
        // The answer only says what speaks against the player.
        var passes = answer.Response.Count == 0;
        // A no is stored as well, over an earlier yes, so that the fallback doesn't go by an
        // outdated one.
        Remember(passes, CollectionsUtil.GetString(answer.Response, "errorMessage", ""));
        return passes;
    }

    private void Remember(bool mayBuy, string error = "")
    {
        cache.Write(Player, mayBuy, error);
        trackService.LogStep("purchase", "initialize_purchase", "screen result cached");
    }

    /// <summary>
    /// Only logs, and changes no verdict. A missing location_result is logged as "location_result
    /// not present".
    /// </summary>
    private static void LogIfFailed(InAppPurchaseServiceResult opened, string key, string message)
    {
        var result = CollectionsUtil.GetDictionaryOrDefault(opened.Response, key);
        if (!CollectionsUtil.GetBool(result, "success"))
            Log<RiskScreen>.Info(message, CollectionsUtil.GetString(result, "error", $"{key} not present"));
    }
}
