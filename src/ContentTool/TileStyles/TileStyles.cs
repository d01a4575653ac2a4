using System.Text.Json;

namespace Lexaloo.ContentTool;

/// <summary>Draws the tiles of each style, and lists all styles for the back end.</summary>
public static class TileStyles
{
    // A rounded piece with a knob at its right, and a hole for that of the next one above.
    private const string Piece = "M8 11h7.500a5.500 5.500 0 0 0 11 0H34V19a5.500 5.500 0 0 1 0 11V38H8Z";

    private static readonly JsonSerializerOptions Readable = new()
    {
        PropertyNamingPolicy = JsonNamingPolicy.CamelCase,
        WriteIndented = true,
    };

    public static void Make(SourceFolder source, MadeFolder made)
    {
        var styles = source.Files("tiles", "*.svg").Select(TileStyle.Read).ToList();
        foreach (var style in styles)
        {
            made.Write($"tiles/{style.Id}.svg", DrawTile(style));
            made.Write($"tiles/{style.Id}_piece.svg", DrawPiece(style));
            made.Write($"tiles/patterns/{style.Pattern}.svg", Draw(64, style.Drawing));
        }
        made.Write("tiles/styles.json", JsonSerializer.Serialize(styles.Select(ToRecord), Readable));
    }

    private static object ToRecord(TileStyle style) =>
        new
        {
            style.Id,
            style.IsDeluxe,
            style.Pieces,
            style.From,
            style.Pattern,
            Letters = $"{style.Letters}",
            Colours = new[] { $"{style.Dark}", $"{style.Middle}", $"{style.Light}" },
        };

    /// <summary>As the game's ordinary tile.</summary>
    private static string DrawTile(TileStyle style) =>
        Draw(
            48,
            $"""
            <rect width="48" height="48" rx="10" fill="{style.Edge}"/>
            {Cover(style, """<rect width="48" height="44" rx="10"/>""")}
            """
        );

    private static string DrawPiece(TileStyle style) =>
        Draw(
            48,
            $"""
            <path d="{Piece}" transform="translate(0 3)" fill="{style.Edge}"/>
            {Cover(style, $"""<path d="{Piece}"/>""")}
            """
        );

    private static string Cover(TileStyle style, string shape) =>
        $"""
            <clipPath id="face">{shape}</clipPath>
            <g clip-path="url(#face)">
              <rect width="48" height="48" fill="{style.Face}"/>
              <g transform="scale(0.75)">{style.Drawing}</g>
              <rect width="48" height="2" fill="#FFFFFF" fill-opacity="0.3"/>
            </g>
            """;

    private static string Draw(int size, string drawing) =>
        $"<svg xmlns=\"http://www.w3.org/2000/svg\" viewBox=\"0 0 {size} {size}\">\n{drawing}\n</svg>\n";
}
