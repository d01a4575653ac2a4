using Lexaloo.Common.Identifiers;
using Lexaloo.Common.Json;

namespace Lexaloo.Game;

public sealed class PresenceModel : IIdentifiable<HqxId>
{
    public HqxId UserId { get; set; }

    /// <summary>In seconds of Unix time.</summary>
    public long LastOnlineTimestamp { get; set; }

    HqxId IIdentifiable<HqxId>.Identifier => UserId;
}
