/*
 * Compares what the back end's book says of the guest's coins and items with what his game shows,
 * in one call to the back end. The first difference found is the breach.
 */
using System.Globalization;
using Lexaloo.Backend;
using Lexaloo.Board;
using Lexaloo.Game;
using Lightbox;

namespace Lexaloo.Tests;

/// <summary>The coins and things that the guest sees are those in the back end's book, where each stands once.</summary>
internal sealed class OneBook(RestlessGuest guest) : IPromise
{
    /// <summary>
    /// The guest counts these steps from when the same text first appeared, or from the last cut if
    /// that is later. Another number makes another text, and the count starts anew.
    /// </summary>
    public int Patience => 40;

    public string? FindBreach()
    {
        if (guest.Root is not { } root)
            return null;
        string? breach = null;
        guest.Game.Backend.Do(call =>
        {
            var book = call.Feature<Wallet>().Read(call, root.LoginManager.HqxId);
            breach = Ledger.FindMiscount(call)
                ?? Compare("coins", book.Coins, ShownCoins(root.EconomyManager))
                ?? book.InventoryItems!.Select(item =>
                        Compare(item.Key, item.Value.Uses, root.EconomyManager.GetRemainingUses(item.Key))
                    )
                    .FirstOrDefault(static text => text is not null);
        });
        return breach;
    }

    private static string? Compare(string thing, int? has, int? sees) =>
        has == sees
            ? null
            : $"He has {has} of {thing}, and sees {sees?.ToString(CultureInfo.InvariantCulture) ?? "no number"}.";

    /// <returns>None where their number isn't known yet.</returns>
    private int? ShownCoins(EconomyManager economy)
    {
        // While a counter is on the stage its text is checked, otherwise the number that the game
        // holds.
        if (
            StageSearch.Find(guest.Game.Stage.Stage, static item => item.Get<EconomyViewModel>() is not null)
            is not { } counter
        )
            return economy.CoinBalance;
        // Separators are dropped, so "1,250" becomes 1250. A text without digits gives none.
        var digits = counter.Below<TextGraphic>().First().Text.Where(char.IsAsciiDigit);
        return int.TryParse(string.Concat(digits), CultureInfo.InvariantCulture, out var coins) ? coins : null;
    }
}
