/*
 * Follows the list of products from the catalogue and the store to the next start of the app. Most
 * steps start a shop, dispose its purchaser and start again, so that only the folder and the
 * preferences carry anything over. The catalogue's text form is also tested directly, by cutting
 * it, changing it and reading it with a wrong key.
 */
using Brisko.Core.JsonUtil;
using Brisko.Payments.IAP;
using Brisko.Payments.IAP.Impl;

namespace Lexaloo.Tests.Services.Purchases;

public sealed class ProductsTest : IDisposable
{
    private readonly Shop _shop = new();

    /// <summary>
    /// Reads the purchaser anew at each use, so after a restart it shows the items of the new one.
    /// </summary>
    private string[] Prices =>
        [.. _shop.Purchaser.PurchasableItems.Select(item => $"{item.ProductId} {item.DisplayPrice}")];

    [Fact]
    public void Prices_come_from_the_store_and_are_there_at_the_next_start()
    {
        _shop.Start();
        Assert.Equal([$"{Shop.Pack} 4,99 €", "b $4.99"], Prices);
        Assert.Equal(PurchasableItemsStatus.Successful, _shop.Purchaser.PurchasableItemsStatus);
        // The old purchaser must go before Start replaces it, as nothing else would dispose it.
        // With host and store both gone afterwards, the prices can only come from what was kept.
        _shop.Purchaser.Dispose();

        (_shop.Catalog, _shop.Plugins.IsThere) = (null, false);
        _shop.Start();
        Assert.Equal([$"{Shop.Pack} 4,99 €", "b $4.99"], Prices);
        // The store comes later, and nobody has to ask for it.
        _shop.Plugins.IsThere = true;
        _shop.Time.Advance(TimeSpan.FromMinutes(10));
        Assert.Equal(PurchasableItemsStatus.Successful, _shop.Purchaser.PurchasableItemsStatus);
    }

    [Fact]
    public void A_new_app_begins_with_its_own_catalogue()
    {
        _shop.Start();
        _shop.Purchaser.Dispose();
        _shop.Catalog = null;
        // The kept catalogue bears the time of the shop's clock. This one from 2025 loses to it,
        // and the one from 2027 below wins, so that clock has to stand between the two.
        var old = CatalogText.Write([Shop.Product("old")], "key", new DateTime(2025, 1, 1, 0, 0, 0, DateTimeKind.Utc));
        _shop.Start(old);
        Assert.Equal(2, _shop.Purchaser.PurchasableItems.Count);
        _shop.Purchaser.Dispose();
        _shop.Start(
            CatalogText.Write([Shop.Product("new")], "key", new DateTime(2027, 1, 1, 0, 0, 0, DateTimeKind.Utc))
        );
        Assert.Equal(["new $4.99"], Prices);
    }

    [Fact]
    public void The_store_is_reached_once_somebody_is_logged_in()
    {
        // The shop logs somebody in when it is made, so this has to be undone before the start.
        _shop.Client.LogOut();
        _shop.Start();
        Assert.Empty(_shop.Plugins.CallsOf("startServiceConnection"));
        _shop.Client.LogIn(42);
        Assert.Single(_shop.Plugins.CallsOf("startServiceConnection"));
    }

    [Fact]
    public void Damage_to_a_catalogue_shows()
    {
        var whole = _shop.Catalog!;
        Assert.True(CatalogText.Read(whole, "key").IsSuccessful);
        // Tries each possible cut. A cut text may be refused or give both products, but never only
        // some of them.
        for (var length = 0; length < whole.Length; length++)
        {
            // The time may be cut off; the products are whole then.
            var cut = CatalogText.Read(whole[..length], "key");
            if (cut.IsSuccessful)
                Assert.Equal(2, cut.SuccessValue.Products.Count);
        }
        // The price is changed but the digest is not, so the two no longer match.
        Assert.Equal(
            FetchCatalogProductsError.InvalidDigest,
            CatalogText.Read(whole.Replace("4.99", "0.99"), "key").ErrorValue
        );
        Assert.Equal(FetchCatalogProductsError.InvalidDigest, CatalogText.Read(whole, "other").ErrorValue);
        // An empty catalogue with a matching digest is an error of its own, told apart from
        // damage.
        Assert.Equal(
            FetchCatalogProductsError.NoProducts,
            CatalogText.Read(CatalogText.Write([], "key", DateTime.UnixEpoch), "key").ErrorValue
        );
        // Times too large, too small or not even numbers must not cost the products. The digest is
        // not renewed here, so it does not cover the time.
        foreach (var time in (string[])["1e300", "9223372036854775807", "-9223372036854775808", "\"x\""])
            Assert.True(CatalogText.Read(WithTime(whole, time), "key").IsSuccessful);
    }

    public void Dispose() => _shop.Dispose();

    private static string WithTime(string catalog, string time)
    {
        // Parsed only to learn the present time; the change is made in the text, so all else stays
        // as it was written. The number must print just as it stands there, or nothing is
        // replaced.
        var root = (Dictionary<string, object?>)Json.Deserialize(catalog)!;
        return catalog.Replace(
            $"\"generatedTimestamp\":{root["generatedTimestamp"]}",
            $"\"generatedTimestamp\":{time}"
        );
    }
}
