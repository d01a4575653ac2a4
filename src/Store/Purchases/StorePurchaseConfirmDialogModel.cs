namespace Lexaloo.Store;

/// <summary>What the player is asked before coins are spent.</summary>
/// <param name="Destination">Whatever gets what he buys, where the name doesn't say it.</param>
public sealed record StorePurchaseConfirmDialogModel(
    string ProductName,
    string Destination,
    int CoinCost,
    Action OnAccept
);
