using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>How many wheels there are, and when.</summary>
/// <param name="PhaseDurationHours">Until the next ones come.</param>
/// <param name="PuzzlesPerPhase">That come together.</param>
/// <param name="BonusSetDifficulty">An entry for each wheel that follows the event's own ones.</param>
[JsonObject(NamingStrategyType = typeof(CamelCaseNamingStrategy))]
public sealed record WordWheelExvoPuzzleConfig(
    int PhaseDurationHours,
    int PuzzlesPerPhase,
    IReadOnlyList<string> BonusSetDifficulty
);
