/*
 * Puts settings for domains, support and offers into the database of the game, all of it in the
 * constructor, so making the object is enough.
 */
using Brisko.ProtoDB;

namespace Lexaloo.Client.Gallery;

/// <summary>Adds the settings by which the game knows what lies outside.</summary>
internal sealed class OutsideRows
{
    /// <summary>
    /// Add is called on the class, so another implementation of the interface would fail at the
    /// cast.
    /// </summary>
    public OutsideRows(IProtoDatabase rows) =>
        ((ProtoDatabase)rows).Add([
            new ProtoSetting { Id = "DeepLinkDynamicDomain", StringValue = SampleLinks.Domain },
            new ProtoSetting { Id = "WebStoreDomain", StringValue = "store.lexaloo.test" },
            new ProtoSetting { Id = "SubscriptionManagementURL", StringValue = "https://store.lexaloo.test/account" },
            new ProtoSetting { Id = "SupportEmail", StringValue = "help@lexaloo.test" },
            new ProtoSetting { Id = "TapjoyPlacementId", StringValue = "offers" },
        ]);
}
