using Lexaloo.Common.Identifiers;
using Lexaloo.Wire;

namespace Lexaloo.Game;

public sealed class PlayerStatsManagerModel
{
    public PlayerStatsMap PlayerStatsMap { get; } = [];

    /// <summary>Of the first player against the second.</summary>
    public Dictionary<HqxId, Dictionary<HqxId, HeadToHeadStatsDataResponse>> HeadToHeadStats { get; } = [];
}
