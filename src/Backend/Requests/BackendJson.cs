using System.Text;
using Lexaloo.Common.Json;
using Microsoft.AspNetCore.Http;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Backend;

/// <summary>The clients' JSON, except that here a mistake is thrown: a client's becomes a refusal.</summary>
internal static class BackendJson
{
    private static readonly JsonSerializer Serializer = JsonSerializer.Create(
        new JsonSerializerSettings(LexaJsonSerializer.ServerResponseSettings)
        {
            Error = null,
            NullValueHandling = NullValueHandling.Ignore,
            MaxDepth = 32,
        }
    );

    public static byte[] Write(object record)
    {
        var text = new StringWriter();
        Serializer.Serialize(text, record);
        return Encoding.UTF8.GetBytes(text.ToString());
    }

    /// <exception cref="JsonException">It isn't one.</exception>
    public static T? Read<T>(byte[] json) => Read<T>(new MemoryStream(json));

    /// <inheritdoc cref="Read{T}(byte[])"/>
    public static T? Read<T>(Stream json)
    {
        using var reader = new JsonTextReader(new StreamReader(json, Encoding.UTF8));
        return Serializer.Deserialize<T>(reader);
    }

    /// <inheritdoc cref="Read{T}(byte[])"/>
    public static T? Read<T>(JToken json) => json.ToObject<T>(Serializer);

    /// <summary>Reads what somebody has sent.</summary>
    /// <exception cref="BadHttpRequestException">There is more in it than any client sends.</exception>
    /// <inheritdoc cref="Read{T}(byte[])"/>
    public static JToken? ReadSent(byte[] json, int longestText = SentJsonReader.LongestText)
    {
        using var reader = new SentJsonReader(new StreamReader(new MemoryStream(json), Encoding.UTF8), longestText);
        return Serializer.Deserialize<JToken>(reader);
    }
}
