/*
 * Writes and reads the published catalogue, a JSON object with the product list, a keyed digest of
 * it and the time it was made. Both sides compute the digest over the list after it has been
 * parsed and serialized again, so they must use the same key and the same Json behaviour. Read
 * checks the digest before it turns entries into products, and returns every refusal it finds as a
 * Result with its own error.
 */
using System.Text;
using Brisko.Core.JsonUtil;
using Brisko.Core.QLogger;
using Brisko.Core.Util;

namespace Brisko.Payments.IAP.Impl;

/// <summary>The catalogue as it is published: a list of products with a digest, by which damage shows.</summary>
public static class CatalogText
{
    public static string Write(IEnumerable<CatalogProduct> products, string sharedKey, DateTime generated)
    {
        var catalog = products.Select(product => product.AsDictionary()).ToList();
        return Json.Serialize(
            new Dictionary<string, object?>
            {
                ["catalog"] = catalog,
                // Of the text that a reader writes again: numbers may look otherwise there.
                ["digest"] = DigestOf(Json.Serialize(Json.Deserialize(Json.Serialize(catalog))), sharedKey),
                ["generatedTimestamp"] = TimeUtil.DateTimeToTimestamp(generated),
            }
        );
    }

    public static Result<Catalog, FetchCatalogProductsError> Read(string? text, string sharedKey)
    {
        if (string.IsNullOrEmpty(text))
            return Failure(FetchCatalogProductsError.EmptyResponse, "Catalog response is empty.");
        if (Json.Deserialize(text) is not Dictionary<string, object?> root)
            return Failure(FetchCatalogProductsError.InvalidResponse, "Could not parse the catalog response.");
        // A "catalog" that is missing or isn't a list ends here; an empty list goes on and ends as
        // NoProducts.
        if (CollectionsUtil.GetObject(root, "catalog") is not List<object?> catalog)
            return Failure(FetchCatalogProductsError.EmptyResponse, "Catalog cannot be null.");
        // The digest is taken from the parsed list as it is, before unusable products are dropped;
        // filtering first would change the text and the digest with it.
        var digest = DigestOf(Json.Serialize(catalog), sharedKey);
        // A missing digest compares as unequal and is refused too. Letter case is ignored, as
        // ToHexString writes capitals and another writer may not.
        if (!digest.Equals(CollectionsUtil.GetString(root, "digest"), StringComparison.OrdinalIgnoreCase))
            return Failure(FetchCatalogProductsError.InvalidDigest, "Invalid catalog digest.");

        var products = catalog
            .OfType<Dictionary<string, object?>>()
            .Select(CatalogProduct.FromDictionary)
            .OfType<CatalogProduct>()
            .ToList();
        // Entries that aren't objects and those that FromDictionary refuses both count. Of 5
        // entries with 2 unusable, "2 of 5" is logged and the read still succeeds with 3 products.
        if (products.Count < catalog.Count)
            Log<Catalog>.Warn("{0} of {1} products can't be sold.", catalog.Count - products.Count, catalog.Count);
        if (products.Count == 0)
            return Failure(FetchCatalogProductsError.NoProducts, "The catalog has no products.");
        // Without a timestamp the catalogue counts as made at the moment of reading.
        var time = CollectionsUtil.GetNullableLong(root, "generatedTimestamp") is { } generated
            ? TimeUtil.TimestampToDateTime(generated)
            : TimeUtil.CurrentDateTime();
        return Result<Catalog, FetchCatalogProductsError>.Success(new Catalog(products, time));
    }

    private static string DigestOf(string catalog, string sharedKey) =>
        Convert.ToHexString(
            CryptoUtil.ComputeHMACSHA256Hash(Encoding.UTF8.GetBytes(sharedKey), Encoding.UTF8.GetBytes(catalog))
        );

    private static Result<Catalog, FetchCatalogProductsError> Failure(
        FetchCatalogProductsError error,
        string message
    ) => Result<Catalog, FetchCatalogProductsError>.Error(error, $"{message} code=s3_catalog_failure");
}
