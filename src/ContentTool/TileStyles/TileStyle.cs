using System.Globalization;
using System.Xml;
using System.Xml.Linq;

namespace Lexaloo.ContentTool;

/// <summary>How somebody's tiles look: a pattern that covers each square once, and the colours around it.</summary>
internal sealed record TileStyle(
    string Id,
    string Pattern,
    Colour Light,
    Colour Middle,
    Colour Dark,
    Colour Letters,
    int Pieces,
    string? From,
    string Drawing
)
{
    private const double ReadableContrast = 4.5;
    private const string DeluxePrefix = "deluxe_";

    private static readonly Colour BoardLetters = new(0x46, 0x1F, 0x13);

    public bool IsDeluxe => Pattern.StartsWith(DeluxePrefix, StringComparison.Ordinal);

    /// <summary>Of a tile on the rack.</summary>
    public Colour Face => Letters.IsLight ? Dark : Middle;

    public Colour Edge => Letters.IsLight ? Dark.Darker(1 / 3.0) : Dark;

    public static TileStyle Read(string file)
    {
        var root = Load(file);
        var name = Path.GetFileNameWithoutExtension(file);
        var style = new TileStyle(
            $"tileset_{name}",
            name,
            ColourOf("data-light"),
            ColourOf("data-middle"),
            ColourOf("data-dark"),
            ColourOf("data-letters"),
            int.TryParse(TextOf("data-pieces"), NumberStyles.None, CultureInfo.InvariantCulture, out var pieces)
            && pieces > 0
                ? pieces
                : throw Wrong("data-pieces is how many pieces make the style, at least 1"),
            TextOf("data-from"),
            string.Concat(root.Elements().Select(static part => part.ToString(SaveOptions.DisableFormatting)))
        );
        if (BoardLetters.ContrastTo(style.Middle) < ReadableContrast)
            throw Wrong($"the board's brown letters can't be read on {style.Middle}");
        if (style.Letters.ContrastTo(style.Face) < ReadableContrast)
            throw Wrong($"{style.Letters} can't be read on {style.Face}, the face of its tiles on the rack");
        return style;

        string? TextOf(string attribute) => root.Attribute(attribute)?.Value;

        Colour ColourOf(string attribute) =>
            Colour.Read(TextOf(attribute)) ?? throw Wrong($"{attribute} is a colour as #461F13");

        ContentException Wrong(string problem) => new(file, ((IXmlLineInfo)root).LineNumber, problem);
    }

    private static XElement Load(string file)
    {
        try
        {
            return XDocument.Load(file, LoadOptions.SetLineInfo).Root!;
        }
        catch (XmlException error)
        {
            throw new ContentException(file, error.LineNumber, error.Message);
        }
    }
}
