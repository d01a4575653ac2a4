using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class StickerSetConfig : BasePackageClientConfig
{
    /// <summary>The stickers as they stand beside each other.</summary>
    public List<string>? Ordering { get; set; }
}
