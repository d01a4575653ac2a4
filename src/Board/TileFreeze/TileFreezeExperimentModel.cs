using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Board;

/// <summary>Which ladders have ice.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
internal sealed record TileFreezeExperimentModel(bool FreezeSoloLadderEnabled, bool FreezeFlashSoloEnabled);
