/*
 * Checks how a product of the catalogue becomes an item for sale, how the store's details take
 * precedence over it, and which JSON is refused. Read turns JSON into a catalogue product, which
 * the tests wrap in an item with or without store details.
 */
using Brisko.Core.JsonUtil;
using Brisko.Payments.IAP;
using Brisko.Payments.IAP.Impl;

namespace Lexaloo.Tests.Services.Purchases;

public class PurchasableItemTest
{
    /// <summary>
    /// The adjustment "none" has no number as its value and is dropped, which leaves the 550 coins
    /// as the single one.
    /// </summary>
    private const string Pack = """
        {"product_code":"coins_550","product_id":"com.brisko.coin.550","name":"Coins","usd_amount":4.99,"game_sku_id":7,
        "tags":["best"],"adjustments":{"coins":550,"none":"abc"},"metadata":{"place":1}}
        """;

    [Fact]
    public void Has_the_price_of_the_catalogue_until_the_store_tells_its_own()
    {
        var product = Read(Pack)!;
        var item = new PurchasableItem(product);
        Assert.Equal(("$4.99", 4.99m, "USD", "Coins"), (item.DisplayPrice, item.PriceAmount, item.Currency, item.Name));
        Assert.Equal(550, Assert.Single(item.Adjustments).Value);

        var told = new PurchasableItem(product, new StoreProduct("p", "550 Münzen", "Viele", "5,49 €", "EUR", 5.49m));
        Assert.Equal(
            ("5,49 €", 5.49m, "EUR", "550 Münzen"),
            (told.DisplayPrice, told.PriceAmount, told.Currency, told.Name)
        );
        // The id too comes from the store once it has answered: the catalogue says
        // com.brisko.coin.550.
        Assert.Equal("p", told.ProductId);
    }

    [Fact]
    public void Is_the_same_after_it_was_stored()
    {
        // The pack has no subscription or billing period, so they are added here to be part of the
        // round trip.
        var item = new PurchasableItem(
            Read(Pack)! with
            {
                Subscription = true,
                BillingPeriod = new(
                    UnitOfTimeTypes.Month,
                    1,
                    new(IntroductoryTypes.Free_Trial, UnitOfTimeTypes.Day, 7, 0)
                ),
            },
            new StoreProduct("com.brisko.coin.550", "Coins", "Many", "$4.99", "USD", 4.99m)
        );
        var stored = Json.Serialize(item.ToDictionary());
        var read = PurchasableItem.FromDictionary((Dictionary<string, object?>)Json.Deserialize(stored)!)!;
        Assert.Equal(stored, Json.Serialize(read.ToDictionary()));
        // Equal texts alone would not show a field that is left out at both writings, hence the
        // comparison of the objects themselves.
        Assert.Equal(item.BillingPeriod, read.BillingPeriod);
        Assert.Equal(item.StoreInfo, read.StoreInfo);
    }

    /// <summary>
    /// "id" stands in for a code that is missing or null, but a code that is a number is not
    /// accepted. The unit of time is read whatever its case, while an unknown one costs the
    /// product. 1e300 is beyond a decimal and 99999999999 beyond an int, and neither does.
    /// </summary>
    [Theory]
    [InlineData("""{"product_id":"p"}""", null)]
    [InlineData("""{"product_code":7,"product_id":"p"}""", null)]
    [InlineData("""{"product_code":"c"}""", null)]
    [InlineData("""{"product_code":null,"id":"c","product_id":"p"}""", "c")]
    [InlineData("""{"id":"c","product_id":"p","billing_period":{"unit_of_time":"MONTH"}}""", "c")]
    [InlineData("""{"id":"c","product_id":"p","billing_period":{"unit_of_time":"Quarter"}}""", null)]
    [InlineData("""{"id":"c","product_id":"p","usd_amount":1e300,"game_sku_id":99999999999}""", "c")]
    public void Needs_a_code_an_id_and_a_known_billing_period(string json, string? code) =>
        Assert.Equal(code, Read(json)?.ProductCode);

    /// <summary>
    /// The JSON must be an object, or the cast throws. Null comes back for a product that cannot be
    /// used.
    /// </summary>
    private static CatalogProduct? Read(string json) =>
        CatalogProduct.FromDictionary((Dictionary<string, object?>)Json.Deserialize(json)!);
}
