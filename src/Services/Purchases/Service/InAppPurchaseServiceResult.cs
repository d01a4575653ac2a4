using Brisko.Core.Util;

namespace Brisko.Payments.IAP.Impl;

/// <summary>A JSON object that the purchase back end has answered.</summary>
public sealed class InAppPurchaseServiceResult : Result
{
    public InAppPurchaseServiceResult(Dictionary<string, object?> response) => Response = response;

    public InAppPurchaseServiceResult(ErrorInfo error)
        : base(error) { }

    public InAppPurchaseServiceResult(string error)
        : this(new ErrorInfo(null, error)) { }

    /// <summary>Empty after a failure.</summary>
    public Dictionary<string, object?> Response { get; } = [];
}
