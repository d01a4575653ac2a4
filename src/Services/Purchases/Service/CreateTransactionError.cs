namespace Brisko.Payments.IAP.Impl;

public enum CreateTransactionError
{
    NoUserAuth = 1,

    /// <summary>The back end doesn't know yet.</summary>
    Pending = 202,

    /// <summary>The receipt isn't one, or another player's.</summary>
    InvalidTransaction = 428,

    NetworkFailure = 500,
}
