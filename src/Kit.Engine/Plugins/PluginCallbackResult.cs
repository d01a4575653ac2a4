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
}
