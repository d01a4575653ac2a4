namespace Brisko.Core.JsonUtil;

/// <summary>The text is no JSON, or not the JSON that its reader expects.</summary>
public sealed class ParseException(string message, TextLocation location, string lastToken) : Exception(message)
{
    public TextLocation Location { get; } = location;

    public string LastToken { get; } = lastToken;
}
