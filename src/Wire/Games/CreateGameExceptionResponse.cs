using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>Why a new game was refused.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class CreateGameExceptionResponse
{
    public string? Reason { get; set; }

    /// <summary>As in "vadevideve_opponent_ineligible".</summary>
    public string? ErrorCode { get; set; }
}
