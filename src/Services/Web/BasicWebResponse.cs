using System.Globalization;
using System.Text;

namespace Brisko.Core.Net;

/// <summary>An answer in memory. Its body may be given as text or as bytes and can be read as either.</summary>
public sealed class BasicWebResponse : IWebResponse
{
    private const int MostBytesShown = 512;

    private readonly Dictionary<string, string>? headers;
    private string? text;
    private byte[]? bytes;

    public BasicWebResponse(
        int status,
        string? text = null,
        byte[]? bytes = null,
        IEnumerable<KeyValuePair<string, string>>? headers = null
    )
    {
        Status = status;
        this.text = text;
        this.bytes = bytes;
        if (headers == null)
            return;
        this.headers = new Dictionary<string, string>(StringComparer.OrdinalIgnoreCase);
        foreach (var (name, value) in headers)
            this.headers[name] = value;
    }

    public string? Text => text ??= bytes == null ? null : Encoding.UTF8.GetString(bytes);

    public byte[]? Bytes => bytes ??= text == null ? null : Encoding.UTF8.GetBytes(text);

    public int Status { get; }

    public HtmlStatus HtmlStatus => HtmlStatusUtils.ToHtmlStatus(Status);

    public IReadOnlyDictionary<string, string>? Headers => headers;

    public string? GetHeader(string name) => headers?.GetValueOrDefault(name);

    /// <summary>For the log: without secrets, and of an image only the beginning.</summary>
    public override string ToString()
    {
        var output = new StringBuilder();
        foreach (var (name, value) in headers ?? [])
            output.Append(CultureInfo.InvariantCulture, $"response.header: {name} = {value}\n");
        output.Append(CultureInfo.InvariantCulture, $"response.Status = {Status}\n");
        if (GetHeader("Content-Type")?.StartsWith("image", StringComparison.OrdinalIgnoreCase) != true)
            return output
                .Append(CultureInfo.InvariantCulture, $"response.Text = {Secrets.HideInText(Text)}\n")
                .ToString();

        var body = Bytes ?? [];
        output.Append(CultureInfo.InvariantCulture, $"response.BytesCount = {body.Length}\n");
        if (body.Length > 0)
        {
            var shown = BitConverter.ToString(body, 0, Math.Min(body.Length, MostBytesShown));
            output.Append("response.Bytes = [").Append(shown).Append(body.Length > MostBytesShown ? " . . . ]" : "]");
        }
        return output.ToString();
    }
}
