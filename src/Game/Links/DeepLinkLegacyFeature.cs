/*
 * Ties a feature to its word in links, "referrals", beside an undefined default.
 */
using System.Runtime.Serialization;

namespace Lexaloo.Game;

public enum DeepLinkLegacyFeature
{
    Undefined,

    [EnumMember(Value = "referrals")]
    Referrals,
}
