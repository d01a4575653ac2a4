/*
 * Reduces a purchase result to a Verdict: a pending or unfulfilled payment is Open because it may
 * yet succeed, OutOfCoins is Explained since the player was already shown more, and other errors
 * are Refused.
 */
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;
using Lexaloo.Wire;

namespace Lexaloo.Game;

public static class PurchaseVerdict
{
    extension(Result<PurchasePackageResponse, PurchasePackageError> purchase)
    {
        public Verdict Verdict =>
            purchase.IsSuccessful ? Verdict.Taken
            : purchase.ErrorInfo.Error is PurchasePackageError.PurchasePending or PurchasePackageError.Unfulfilled
                ? Verdict.Open
            : purchase.ErrorInfo.Error == PurchasePackageError.OutOfCoins ? Verdict.Explained
            : Verdict.Refused;
    }
}
