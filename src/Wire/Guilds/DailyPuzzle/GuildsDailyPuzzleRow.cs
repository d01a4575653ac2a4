using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>A row as the player has filled it.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class GuildsDailyPuzzleRow
{
    /// <inheritdoc cref="GuildsDailyPuzzleMoveData.Index"/>
    public int Index { get; set; }

    public string? Data { get; set; }

    /// <summary>The end of its puzzle, in seconds of Unix time; none for today's.</summary>
    public int? EndsAt { get; set; }
}
