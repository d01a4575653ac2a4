using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>The word of a day, and when the player may be told of it.</summary>
/// <param name="Hour">Of the day; the usual one for anything else.</param>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed record WotdModel(string? Word, string? Text = null, int Hour = -1, int Min = -1);
