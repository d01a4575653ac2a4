using Lexaloo.Common.Enumerations;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class PageBlock
{
    public StringEnum<PageBlockKind> Kind { get; set; }
    public string? Text { get; set; }

    /// <summary>What a row says, or what its button is called.</summary>
    public string? Detail { get; set; }

    /// <summary>Is sent back to the page's address when the button or switch is pressed; the answer is the page anew.</summary>
    public string? Action { get; set; }

    public bool IsOn { get; set; }
}
