/*
 * Gives one kind of content and the bounds of its amount, for the RollPreview lists.
 */
using Lexaloo.Common.Enumerations;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>What a surprise box may hold.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class PreviewItem
{
    /// <summary>
    /// Holds a kind from PreviewItemType, not a name to show.
    /// </summary>
    public StringEnum<PreviewItemType> Name { get; set; }
    public int Max { get; set; }
    public int Min { get; set; }
}
