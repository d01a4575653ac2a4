namespace Lexaloo.Board;

/// <summary>What became of a swap, whether it ends the turn or not.</summary>
public enum SwapPlusErrorCodes
{
    Success = 0,
    NotAvailableForThisGameMode = 1,
    SuperchargeNotAvailableForThisGameMode = 2,
    NotEnoughTilesInBag = 3,
    NoTilesSelected = 4,
    SwapPlusAlreadyUsedThisTurn = 5,
    SwapPlusSuperchargeAlreadyUsedThisTurn = 6,
    NotEnoughCoin = 9,
    RequestFailed = 10,
    PackageNotFound = 11,
    OpponentSwapPlusUnsupported = 12,
    Failed = 13,

    /// <summary>Nobody knows yet whether it was bought. It comes by itself.</summary>
    OnItsWay = 14,

    /// <summary>The turn ended while the player bought it, so he has it for another one.</summary>
    Kept = 15,
}
