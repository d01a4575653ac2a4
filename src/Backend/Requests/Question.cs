using System.Globalization;
using Microsoft.AspNetCore.Http;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Backend;

/// <summary>What was asked. Whatever is missing or unreadable where it is needed is refused with 400.</summary>
public sealed class Question(
    IReadOnlyDictionary<string, string> path,
    IQueryCollection query,
    IHeaderDictionary headers,
    byte[] body,
    int longestText = SentJsonReader.LongestText
)
{
    private readonly Lazy<JToken?> _json = new(() => Sent(() => BackendJson.ReadSent(body, longestText)));

    /// <summary>Without a request, only with something to read.</summary>
    internal static Question Of(byte[] body) =>
        new(new Dictionary<string, string>(), QueryCollection.Empty, new HeaderDictionary(), body);

    public IHeaderDictionary Headers { get; } = headers;

    /// <summary>Of the password that was sent, once <see cref="Hash"/> has been answered.</summary>
    internal byte[]? PasswordHash { get; private set; }

    /// <summary>As it came.</summary>
    internal ReadOnlyMemory<byte> Body => body;

    /// <summary>What stands in the path for a name in braces.</summary>
    public string Path(string name) => path[name];

    public long PathNumber(string name) => ToNumber(Path(name), name);

    /// <summary>None when it wasn't asked with this name.</summary>
    public string? Query(string name) => query.TryGetValue(name, out var value) ? value.ToString() : null;

    public long? QueryNumber(string name) => Query(name) is { } text ? ToNumber(text, name) : null;

    /// <summary>
    /// The values that stand under one name, either repeated or with commas between them, each once. An address has room for
    /// a thousand.
    /// </summary>
    public string[] QueryList(string name) =>
        [
            .. (Query(name) ?? "")
                .Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries)
                .Distinct(),
        ];

    /// <summary>Reads the body before anybody waits for that. One that can't be read is refused by whoever needs it.</summary>
    internal void ReadAhead()
    {
        try
        {
            _ = _json.Value;
        }
        catch (BadHttpRequestException e) when (e.StatusCode == StatusCodes.Status400BadRequest) { }
    }

    public T Read<T>()
        where T : class => Sent(() => _json.Value is { } json ? BackendJson.Read<T>(json) : null) ?? throw Missing();

    /// <summary>Reads what a client has sent.</summary>
    internal static T Read<T>(byte[] json)
        where T : class => Sent(() => BackendJson.Read<T>(json)) ?? throw Missing();

    private static BadHttpRequestException Missing() => new("The body is missing.");

    private static T Sent<T>(Func<T> read)
    {
        try
        {
            return read();
        }
        catch (Exception e) when (e is JsonException or FormatException or OverflowException or InvalidCastException)
        {
            throw new BadHttpRequestException($"The body can't be read: {e.Message}", e);
        }
    }

    /// <summary>Nobody waits while a password is hashed, which takes long by intention.</summary>
    /// <inheritdoc cref="Secrets.HashPassword"/>
    internal Reply Hash(string password, byte[]? other = null) =>
        Reply.After(() => PasswordHash = Secrets.HashPassword(password, other));

    /// <summary>For bodies of which only a few values matter.</summary>
    public JObject ReadObject() => Read<JObject>();

    private static long ToNumber(string text, string name) =>
        long.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var number)
            ? number
            : throw new BadHttpRequestException($"\"{name}\" isn't a number.");
}
