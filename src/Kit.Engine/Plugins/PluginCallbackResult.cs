using Brisko.Core.JsonUtil;

namespace Brisko.Core.EngineUtil;

/// <summary>What a plug-in answered: its data and its error, each a JSON value that may be missing.</summary>
public sealed class PluginCallbackResult(string callbackId, object? data, object? error)
{
    public string CallbackId { get; } = callbackId;

    public string? DataAsString => data as string;

    public Dictionary<string, object?>? DataAsDictionary => data as Dictionary<string, object?>;

    public List<object?>? DataAsList => data as List<object?>;

    public string? ErrorAsString => error as string;

    public Dictionary<string, object?>? ErrorAsDictionary => error as Dictionary<string, object?>;

    /// <summary>The data as an object, with what the error adds to it; null when the data is none.</summary>
    public Dictionary<string, object?>? Merged
    {
        get
        {
            var merged = ToDictionary(data);
            foreach (var (key, value) in ToDictionary(error) ?? [])
                merged?.TryAdd(key, value);
            return merged;
        }
    }

    /// <summary>The whole answer.</summary>
    public string AsJsonString =>
        Json.Serialize(
            new Dictionary<string, object?>
            {
                ["callbackId"] = CallbackId,
                ["data"] = data,
                ["error"] = error,
            }
        );

    public override string ToString() => AsJsonString;

    /// <summary>Some plug-ins send objects as texts.</summary>
    private static Dictionary<string, object?>? ToDictionary(object? value) =>
        value as Dictionary<string, object?> ?? Json.Deserialize(value as string) as Dictionary<string, object?>;
}
