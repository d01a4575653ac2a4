using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>The texts of a card in another language.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed record CommsLanguageStringModel(
    string? HeaderLeft,
    string? HeaderRight,
    string? TitleText,
    string? SubtitleText
);
