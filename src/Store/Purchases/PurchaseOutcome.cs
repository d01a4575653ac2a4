namespace Lexaloo.Store;

/// <summary>How it ended that a player wanted to buy something.</summary>
public enum PurchaseOutcome
{
    Completed,

    /// <summary>It is paid or will be, and comes by itself.</summary>
    OnItsWay,

    OutOfCoins,
    Declined,

    /// <summary>It renews itself, and the player had it already.</summary>
    AlreadyOwned,

    Failed,
}
