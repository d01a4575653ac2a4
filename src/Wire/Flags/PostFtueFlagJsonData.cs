/*
 * Pairs the type of a flag with its state, under fixed JSON keys.
 */
using Newtonsoft.Json;

namespace Lexaloo.Wire;

public sealed record PostFtueFlagJsonData(
    [property: JsonProperty("type")] FtueFlagType Type,
    [property: JsonProperty("state")] FtueFlagState State
);
