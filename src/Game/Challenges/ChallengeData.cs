using Brisko.Core.QLogger;
using Lexaloo.Common.Json;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Game;

/// <summary>Reads what a feature has told of a challenge in its own words.</summary>
internal static class ChallengeData
{
    /// <returns>None when it can't be read, which is logged.</returns>
    public static T? Read<T>(JToken? data, string ofWhat)
        where T : class
    {
        try
        {
            return data?.ToObject<T>(JsonSerializer.Create(LexaJsonSerializer.ServerResponseSettings));
        }
        catch (JsonException e)
        {
            Log<ChallengeModel>.Error(e, "The data of {0} can't be read", ofWhat);
            return null;
        }
    }

    /// <inheritdoc cref="Read{T}(JToken?, string)"/>
    public static T? Read<T>(string? json, string ofWhat)
        where T : class
    {
        if (json is null)
            return null;
        try
        {
            return Read<T>(JObject.Parse(json), ofWhat);
        }
        catch (JsonException e)
        {
            Log<ChallengeModel>.Error(e, "The data of {0} can't be read", ofWhat);
            return null;
        }
    }
}
