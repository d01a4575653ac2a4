using System.Collections;
using System.Reflection;
using Brisko.ProtoDB;
using Lexaloo.Wire;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Backend;

/// <summary>
/// The document that tunes the clients, made of the rows that they ship. It holds each row that has a key there, since a
/// client takes a value that is missing as none, even when its own rows have it.
/// </summary>
internal static class SettingsDocument
{
    /// <summary>Keys that differ from the ids of their rows.</summary>
    private static readonly Dictionary<string, string> Rows = new()
    {
        ["GuildsLeaderboardAlmostOverThresholdInSec"] = "GuildsLeaderboardAlmostOverThresholdSeconds",
        ["OffersPackageWhiteList"] = "OffersPackageAllowList",
    };

    /// <param name="settings">The texts of the rows by their ids.</param>
    public static JObject Of(IReadOnlyDictionary<string, string> settings)
    {
        var document = new JObject();
        foreach (var property in typeof(ConfigResponse).GetProperties())
        {
            var key = property.GetCustomAttribute<JsonPropertyAttribute>()?.PropertyName ?? property.Name;
            if (settings.TryGetValue(Rows.GetValueOrDefault(key, key), out var text))
                document[key] = ToKind(text, property.PropertyType);
        }
        return document;
    }

    private static JToken ToKind(string text, Type type)
    {
        var setting = new ProtoSetting { StringValue = text };
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (type == typeof(string))
            return text;
        if (type == typeof(bool))
            return (bool)setting;
        if (type == typeof(int) || type == typeof(long))
            return (long)setting;
        if (type == typeof(float))
            return (float)setting;
        if (text.TrimStart() is ['[' or '{', ..])
            return JToken.Parse(text);
        var words = text.Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
        return type.IsAssignableTo(typeof(IList)) && type.GenericTypeArguments is [var item] && item != typeof(string)
            ? new JArray(words.Select(word => (long)new ProtoSetting { StringValue = word }))
            : new JArray(words);
    }
}
