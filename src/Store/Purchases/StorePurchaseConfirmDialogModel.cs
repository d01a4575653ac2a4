namespace Lexaloo.Store;

/// <summary>What the player is asked before coins are spent.</summary>
public sealed record StorePurchaseConfirmDialogModel(string ProductName, int CoinCost, Action OnAccept);
