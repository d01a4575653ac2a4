using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>Where a player stands with the word searches.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class WordSearchGameDataResponse
{
    /// <summary>Without a grid it is still to come.</summary>
    public WordSearchPuzzleData? Puzzle { get; set; }

    /// <summary>How many were solved since the last prize of all.</summary>
    public int Progress { get; set; }

    /// <summary>How many bring a prize.</summary>
    public List<int>? RewardThresholds { get; set; }

    /// <summary>What the puzzle that was just solved has brought.</summary>
    public MultipleRewardsData? RewardsGranted { get; set; }

    /// <summary>In seconds of Unix time.</summary>
    public long? LockedUntilTimestamp { get; set; }

    /// <summary>There are no more.</summary>
    public bool Completed { get; set; }

    /// <summary>Why there is none.</summary>
    public string? Message { get; set; }

    /// <summary>When the next one comes, in seconds of Unix time.</summary>
    public long? RolloverTimestamp { get; set; }

    /// <summary>One comes each day.</summary>
    public bool? IsOnCurrentUserVariant { get; set; }
}
