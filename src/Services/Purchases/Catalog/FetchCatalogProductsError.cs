/*
 * Tells why no catalogue was had: CatalogService reports RequestFailed, CatalogText.Read the
 * others.
 */
namespace Brisko.Payments.IAP.Impl;

public enum FetchCatalogProductsError
{
    RequestFailed = -2100,
    EmptyResponse = -2110,
    InvalidResponse = -2120,
    InvalidDigest = -2130,
    NoProducts = -2140,
}
