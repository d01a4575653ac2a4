/*
 * Holds the text and colours of a page's header for CommsCenterScreenDataModel; fields that are
 * null are left out of the JSON.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(CamelCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class CommsScreenHeaderParams : CommsCenterLocalizable
{
    public string? HeaderText { get; set; }
    public string? HeaderTextColor { get; set; }
    public string? HeaderBackgroundColor { get; set; }
}
