/*
 * Pins down how the settings turn an environment and an Android store into a service name and a
 * catalogue address, and how a product id is shortened for events. Both theories compare plain
 * values, so no purchaser, store or network takes part.
 */
using Brisko.Payments.IAP;
using Environment = Brisko.Payments.IAP.Environment;

namespace Lexaloo.Tests.Services.Purchases;

public class InAppPurchaseSettingsTest
{
    /// <summary>
    /// A null override yields GOOGLE_PLAY. Dev has a service name of its own but reads the
    /// catalogue under /smoke/.
    /// </summary>
    [Theory]
    [InlineData(Environment.Production, null, "iap", "https://shop.example/catalog/7/GOOGLE_PLAY.json")]
    [InlineData(
        Environment.Staging2,
        AndroidStore.Amazon,
        "iap-staging-2",
        "https://shop.example/staging/catalog/7/AMAZON.json"
    )]
    [InlineData(Environment.Smoke3, null, "iap-smoke-3", "https://shop.example/smoke/catalog/7/GOOGLE_PLAY.json")]
    [InlineData(
        Environment.Dev,
        AndroidStore.Stripe,
        "iap-dev-3",
        "https://shop.example/smoke/catalog/7/DIRECT_PAY_ANDROID.json"
    )]
    public void Say_where_the_back_end_is_and_what_it_sells(
        Environment environment,
        AndroidStore? store,
        string service,
        string catalog
    )
    {
        // The slice is 3 in each row, yet only Dev is meant to show it: Staging2 still expects
        // "iap-staging-2".
        var settings = new InAppPurchaseSettings
        {
            Environment = environment,
            AndroidStoreOverride = store,
            DevEnvironmentSlice = 3,
            CatalogHost = "shop.example",
            BriskoAppId = "7",
        };
        Assert.Equal((service, catalog), (settings.ServiceName, settings.CatalogUrl));
    }

    /// <summary>
    /// The parts between the dots are turned round, so the telling end comes first. Turned round,
    /// the long id would have 56 characters, and only the first 45 are kept, which drops "brisko"
    /// and "com".
    /// </summary>
    [Theory]
    [InlineData("a.b.c", "c.b.a")]
    [InlineData("", "")]
    [InlineData(null, null)]
    [InlineData(
        "com.brisko.abcdefghijklmnopqrstuvwxyzabcdefghijklmnopqrs",
        "abcdefghijklmnopqrstuvwxyzabcdefghijklmnopqrs"
    )]
    public void Events_name_a_product_by_its_end(string? id, string? sanitized) =>
        Assert.Equal(sanitized, Transaction.GetSanitizedProductId(id));
}
