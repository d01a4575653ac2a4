using Brisko.Plenk.Services.Common;
using Lexaloo.Wire;

namespace Lexaloo.App;

public interface IIAPPurchaseService
{
    /// <summary>Has the game's back end check a platform store's receipt, and give what was paid for.</summary>
    Task<ServiceClientResult<PurchasePackageResponse>> VerifyPurchase(VerifyPurchaseParams purchase);
}
