using Brisko.Core.Util;

namespace Lexaloo.Store;

/// <summary>Clubs, for whose trophies players buy coins.</summary>
public interface IMiniStoreClubs
{
    /// <summary>None without a club.</summary>
    GuildId? CurrentGuildId { get; }
}
