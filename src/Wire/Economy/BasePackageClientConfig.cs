/*
 * Holds the client settings that kinds of package share; StickerSetConfig derives from it and adds
 * the order of its stickers.
 */
using Lexaloo.Common.Enumerations;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public class BasePackageClientConfig
{
    /// <summary>By language.</summary>
    public Dictionary<string, string>? NameLocalizations { get; set; }
    /// <summary>
    /// Null is left out of the JSON, which keeps it apart from None.
    /// </summary>
    public StringEnum<PackageType>? Type { get; set; }
}
