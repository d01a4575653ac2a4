using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>A picture with a few words and a button.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public class InAppDialogDataBase
{
    public string? Identifier { get; set; }
    public string? BackgroundColor { get; set; }

    /// <summary>The address of the picture.</summary>
    public string? BackgroundImage { get; set; }

    public string? HeaderText { get; set; }
    public string? HeaderTextColor { get; set; }
    public string? MessageText { get; set; }
    public string? MessageTextColor { get; set; }
    public string? CtaButtonText { get; set; }

    /// <summary>A link into the game, or an address of the network.</summary>
    public string? CtaButtonLink { get; set; }
}
