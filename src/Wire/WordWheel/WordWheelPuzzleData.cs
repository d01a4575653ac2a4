using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(CamelCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class WordWheelPuzzleData
{
    public WordWheelBoard? Board { get; set; }

    public long Id { get; set; }

    /// <summary>From 1 on.</summary>
    public int Number { get; set; }

    public string? Locale { get; set; }

    /// <summary>Since when it can be played, in seconds of Unix time.</summary>
    public string? LockUntil { get; set; }

    /// <summary>Before its time.</summary>
    public bool PaidToUnlock { get; set; }

    /// <summary>Words as texts, and letters that were shown as places.</summary>
    public JArray? Moves { get; set; }

    /// <summary>In seconds of Unix time, as the player's client knows it.</summary>
    public long? SolvedAt { get; set; }
}
