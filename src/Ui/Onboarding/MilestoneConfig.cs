using Lexaloo.Game;
using Newtonsoft.Json;

namespace Lexaloo.Ui;

/// <summary>What the player gets with so many moves.</summary>
public sealed record MilestoneConfig(
    [property: JsonProperty("moves")] int Moves,
    [property: JsonProperty("features")] IReadOnlyList<MilestoneFeatureNames> Features
);
