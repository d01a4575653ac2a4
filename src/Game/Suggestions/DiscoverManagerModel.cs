using Lexaloo.Common.Identifiers;

namespace Lexaloo.Game;

public sealed class DiscoverManagerModel
{
    public List<HqxId> DiscoverCandidateIds { get; set; } = [];

    /// <summary>Why the last one was suggested with whom the player began a game.</summary>
    public string? LastDiscoverMatch { get; set; }

    public bool HasRecordedOptOutSetting { get; set; }
}
