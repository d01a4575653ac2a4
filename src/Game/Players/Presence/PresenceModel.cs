using Lexaloo.Common.Identifiers;
using Lexaloo.Common.Json;

namespace Lexaloo.Game;

public sealed class PresenceModel : IIdentifiable<HqxId>
{
    public HqxId UserId { get; set; }

    /// <summary>In seconds of Unix time.</summary>
    public long LastOnlineTimestamp { get; set; }

    /// <summary>When the player was seen to go; 0 when he wasn't.</summary>
    public long LeftTimestamp { get; set; }

    HqxId IIdentifiable<HqxId>.Identifier => UserId;
}
