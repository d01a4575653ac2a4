/*
 * Reads the saved cards and the receipt address out of the "player_data" part of the parameters
 * that come before a purchase.
 */
using Brisko.Core.Util;

namespace Brisko.Payments.IAP.Impl;

/// <summary>What a payment form shows of the player.</summary>
public sealed record StripeDisplayParameters(IReadOnlyList<WebStoreCardInfo> SavedCards, string Email)
{
    public static StripeDisplayParameters FromDictionary(Dictionary<string, object?> prePurchaseParams)
    {
        var player = CollectionsUtil.GetDictionaryOrDefault(prePurchaseParams, "player_data");
        // Missing texts become empty strings and don't drop the card: one without a "brand" is
        // still listed, with an empty Brand.
        return new(
            CollectionsUtil
                .GetListOrDefault<Dictionary<string, object?>>(player, "saved_cards")
                .ConvertAll(card => new WebStoreCardInfo(
                    CollectionsUtil.GetString(card, "id", ""),
                    CollectionsUtil.GetString(card, "brand", ""),
                    CollectionsUtil.GetString(card, "card_number", "")
                )),
            CollectionsUtil.GetString(player, "receipt_email", "")
        );
    }
}
