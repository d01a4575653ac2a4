using System.Globalization;
using Lexaloo.Common.Localisation;
using Lexaloo.Simulation.Record;

namespace Lexaloo.Simulation.Moves;

/// <summary>
/// A move's text names its tiles by id. The racks and the board of a British game hold American ids and letters,
/// since its words stand in the American graph; its bag, its move texts and its checksums hold British ones.
/// </summary>
public static partial class MoveUtils
{
    private const int UsToGbLetterOffset = 63;

    // By American id. Tiles beyond a full bag of 104 have the same id on both sides.
    private static readonly int[] UsToGbMapping =
    [
        .. new[] { 0, 1, 20, 21, 22, 23, 24, 25, 26, 27, 28, 29, 30, 31, 32, 2, 3, 4, 5, 6, 7, 8, 9, 10, 42, 43 },
        .. new[] { 44, 45, 46, 47, 48, 49, 63, 64, 65, 66, 67, 68, 69, 70, 58, 59, 60, 61, 62, 74, 75, 76, 77, 78 },
        .. new[] { 79, 85, 86, 87, 88, 89, 90, 91, 15, 16, 17, 18, 19, 52, 53, 54, 55, 80, 81, 82, 83, 84, 92, 93 },
        .. new[] { 94, 95, 35, 36, 37, 11, 12, 13, 14, 33, 34, 38, 39, 40, 41, 56, 57, 71, 72, 96, 97, 98, 99, 101 },
        .. new[] { 102, 50, 51, 73, 100, 103 },
    ];

    private static readonly int[] GbToUsMapping =
    [
        .. Enumerable.Range(0, UsToGbMapping.Length).Select(gbId => Array.IndexOf(UsToGbMapping, gbId)),
    ];

    public static bool ShouldApplyGBUSTileMapping(IGameModel game) =>
        game.GameType != GameType.FastPlay && game.Language == LocaleCode.GB;

    public static byte ConvertGBToUSLetter(byte letter) => (byte)(letter + UsToGbLetterOffset);

    public static byte ConvertUSToGBLetter(byte letter) => (byte)(letter - UsToGbLetterOffset);

    public static int ConvertGBToUSIndex(int tileId) => Renumber(tileId, GbToUsMapping);

    public static int ConvertUSToGBIndex(int tileId) => Renumber(tileId, UsToGbMapping);

    public static string ConvertGBToUSText(string text) => Renumber(text, GbToUsMapping);

    public static string ConvertUSToGBText(string text) => Renumber(text, UsToGbMapping);

    /// <summary>The items of a move text. Only commas at its end are dropped, so an item can be empty.</summary>
    public static string[] ParseTileIds(string text) => text.TrimEnd(',').Split(',');

    internal static int? ParseTileId(string item) =>
        int.TryParse(item, NumberStyles.Integer, CultureInfo.InvariantCulture, out var id) ? id : null;

    private static int Renumber(int tileId, int[] mapping) =>
        (uint)tileId < (uint)mapping.Length ? mapping[tileId] : tileId;

    private static string Renumber(string text, int[] mapping) =>
        string.Join(
            ',',
            ParseTileIds(text)
                .Select(item =>
                    ParseTileId(item) is { } id and not 0
                        ? Renumber(id, mapping).ToString(CultureInfo.InvariantCulture)
                        : item
                )
        );
}
