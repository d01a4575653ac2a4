namespace Lexaloo.Game;

/// <summary>Why a package wasn't bought.</summary>
public enum PurchasePackageError
{
    NoError = -1,
    Invalid = 0,
    AlreadyOwned = 1,
    Unavailable = 2,
    CoinTransactionError = 3,
    RiskError = 4,
    UserCancelled = 5,

    /// <summary>It is paid later, somebody has to agree, or the back end hasn't answered yet.</summary>
    PurchasePending = 6,

    /// <summary>It is paid, and not confirmed yet.</summary>
    Unfulfilled = 7,
    ValidationError = 8,
    VerificationDupeError = 9,
    ServiceError = 10,
    Unknown = 11,

    /// <summary>It was an offer, and is none any more.</summary>
    NoLongerSold = 12,

    /// <summary>The player has too few, and was shown where there are more.</summary>
    OutOfCoins = 13,
}
