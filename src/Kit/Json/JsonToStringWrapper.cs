namespace Brisko.Core.JsonUtil;

/// <summary>Shows a map as JSON in a log line; costs nothing when the line isn't written.</summary>
public readonly struct JsonToStringWrapper(IDictionary<string, object?> json)
{
    public override string ToString() => Json.SerializeHumanReadable(json);
}
