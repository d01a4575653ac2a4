namespace Brisko.Core.Net;

public interface IWebResponse
{
    string? Text { get; }

    byte[]? Bytes { get; }

    /// <summary>0 when there was none.</summary>
    int Status { get; }

    HtmlStatus HtmlStatus { get; }

    IReadOnlyDictionary<string, string>? Headers { get; }

    /// <param name="name">In any letter case.</param>
    string? GetHeader(string name);
}
