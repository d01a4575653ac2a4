/*
 * Reports one feature's flag; IsUnlocked travels under the key "seen".
 */
using Newtonsoft.Json;

namespace Lexaloo.Wire;

public sealed record PostFeatureFlagJsonData(
    [property: JsonProperty("feature_name")] FeatureName FeatureName,
    [property: JsonProperty("seen")] bool IsUnlocked
);
