/*
 * Carries two separate lists of flags in one request, under "flags" and "feature_flags"; either
 * may be null.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class PostFtueFlagJsonRequest
{
    public List<PostFtueFlagJsonData>? Flags { get; set; }
    public List<PostFeatureFlagJsonData>? FeatureFlags { get; set; }
}
