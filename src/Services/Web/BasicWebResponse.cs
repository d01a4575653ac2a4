/*
 * Holds the status, body and headers of an answer and derives the rest on demand. The body stays
 * in the form it was given; the other form is made through UTF-8 when first asked for and then
 * kept. ToString picks its format by the content type.
 */
using System.Globalization;
using System.Text;

namespace Brisko.Core.Net;

/// <summary>An answer in memory. Its body may be given as text or as bytes and can be read as either.</summary>
public sealed class BasicWebResponse : IWebResponse
{
    private const int MostBytesShown = 512;

    private readonly Dictionary<string, string>? _headers;
    private string? _text;
    private byte[]? _bytes;

    public BasicWebResponse(
        int status,
        string? text = null,
        byte[]? bytes = null,
        IEnumerable<KeyValuePair<string, string>>? headers = null
    )
    {
        Status = status;
        _text = text;
        _bytes = bytes;
        // Headers stays null here, whereas an empty list gives an empty dictionary.
        if (headers == null)
            return;
        // Lookups ignore case, so "content-type" finds "Content-Type". Of repeated names the last
        // value wins.
        _headers = new Dictionary<string, string>(StringComparer.OrdinalIgnoreCase);
        foreach (var (name, value) in headers)
            _headers[name] = value;
    }

    /// <summary>
    /// If both forms were given, each is returned as it is. Bytes that aren't valid UTF-8 turn into
    /// replacement characters here, while Bytes still returns them unchanged.
    /// </summary>
    public string? Text => _text ??= _bytes == null ? null : Encoding.UTF8.GetString(_bytes);

    public byte[]? Bytes => _bytes ??= _text == null ? null : Encoding.UTF8.GetBytes(_text);

    public int Status { get; }

    public HtmlStatus HtmlStatus => HtmlStatusUtils.ToHtmlStatus(Status);

    public IReadOnlyDictionary<string, string>? Headers => _headers;

    public string? GetHeader(string name) => _headers?.GetValueOrDefault(name);

    /// <summary>For the log: without secrets, and of an image only the beginning.</summary>
    public override string ToString()
    {
        var output = new StringBuilder();
        foreach (var (name, value) in _headers ?? [])
            output.Append(CultureInfo.InvariantCulture, $"response.header: {name} = {value}\n");
        output.Append(CultureInfo.InvariantCulture, $"response.Status = {Status}\n");
        // Comparing with true makes a missing content type count as text.
        if (GetHeader("Content-Type")?.StartsWith("image", StringComparison.OrdinalIgnoreCase) != true)
            return output
                .Append(CultureInfo.InvariantCulture, $"response.Text = {Secrets.HideInText(Text)}\n")
                .ToString();

        var body = Bytes ?? [];
        output.Append(CultureInfo.InvariantCulture, $"response.BytesCount = {body.Length}\n");
        if (body.Length > 0)
        {
            // Of 600 bytes the first 512 are shown as hex pairs, followed by dots.
            var shown = BitConverter.ToString(body, 0, Math.Min(body.Length, MostBytesShown));
            output.Append("response.Bytes = [").Append(shown).Append(body.Length > MostBytesShown ? " . . . ]" : "]");
        }
        return output.ToString();
    }
}
