/*
 * Gives one text whatever the language, or null when it was made without one.
 */
using Newtonsoft.Json;

namespace Lexaloo.Game;

/// <summary>The same in every language.</summary>
public sealed record LocDefaultTextData([property: JsonProperty("defaultText")] string? DefaultText) : ILocalizedData
{
    public string? GetLocalizedString() => DefaultText;
}
