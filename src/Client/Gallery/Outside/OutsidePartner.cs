/*
 * Adds a vendor and a partner to the ads' configuration, under the names that
 * SampleConsentPlatform answers to.
 */
using Lexaloo.Backend;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Client.Gallery;

/// <summary>The back end says who asks players for their consent, and for whom.</summary>
internal sealed class OutsidePartner(Outside outside) : IBackendFeature
{
    public void Map(Routes routes) =>
        routes.On<AdsConfigured>(
            (_, news) =>
            {
                // Read anew for each answer, so that opening or closing the door counts from the
                // next one on.
                if (!outside[Door.AdPartner].Value)
                    return;
                news.Answer["cmp_ad_consent"] = new JObject
                {
                    ["cmp_vendor"] = SampleConsentPlatform.Vendor,
                    ["cmp_enable"] = true,
                    ["cmp_reprompt"] = false,
                };
                news.Answer[$"cmp_mapping_{SampleConsentPlatform.Partner}"] = "partner";
            }
        );
}
