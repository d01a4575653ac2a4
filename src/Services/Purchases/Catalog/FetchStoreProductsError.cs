/*
 * Reasons for having no store products, carried by a failed FetchStoreProductsResult.
 */
namespace Brisko.Payments.IAP.Impl;

public enum FetchStoreProductsError
{
    EmptyResponse = -2210,
    InvalidResponse = -2220,
    CouldNotReachStore = -2230,
    InvalidRequest = -2240,
}
