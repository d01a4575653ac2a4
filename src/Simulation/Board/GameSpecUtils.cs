/*
 * Turns boards drawn as text into GameSpec objects and picks one by game type. The three default
 * specs are built once, when the class is initialised, and shared by every caller of
 * GetDefaultGameSpec, while the Generate methods build a new one on each call. Read does the
 * parsing, and the character's place in the drawing is the square's coordinate.
 */
using static Lexaloo.Simulation.Board.BoardBonusTileType;

namespace Lexaloo.Simulation.Board;

/// <summary>The boards that the game brings along.</summary>
public static class GameSpecUtils
{
    private const int RackSize = 7;

    // d, t: letter counts double, triple; D, T: word counts double, triple; *: start.
    private static readonly string[] ClassicBoard =
    [
        "...T..t.t..T...",
        "..d..D...D..d..",
        ".d..d.....d..d.",
        "T..t...D...t..T",
        "..d...d.d...d..",
        ".D...t...t...D.",
        "t...d.....d...t",
        "...D...*...D...",
        "t...d.....d...t",
        ".D...t...t...D.",
        "..d...d.d...d..",
        "T..t...D...t..T",
        ".d..d.....d..d.",
        "..d..D...D..d..",
        "...T..t.t..T...",
    ];

    private static readonly string[] FastPlayBoard =
    [
        "t.T.....T.t",
        ".D...D...D.",
        "T.d.d.d.d.T",
        "...t...t...",
        "..d.....d..",
        ".D...*...D.",
        "..d.....d..",
        "...t...t...",
        "T.d.d.d.d.T",
        ".D...D...D.",
        "t.T.....T.t",
    ];

    /// <summary>
    /// Static fields are initialised in the order they are written, so these must stay below the
    /// drawings; above them, Read would be given null.
    /// </summary>
    private static readonly GameSpec Classic = GenerateClassicDefaultGameSpec();
    private static readonly GameSpec FastPlay = GenerateFastPlayDefaultGameSpec();
    private static readonly GameSpec VadevIdeve = GenerateVadevIdeveDefaultGameSpec();

    /// <summary>The board of a game whose record carries none; some modes have no such board.</summary>
    public static GameSpec? GetDefaultGameSpec(GameType gameType) =>
        gameType switch
        {
            GameType.Classic or GameType.DailyChallenge or GameType.OneWord => Classic,
            GameType.FastPlay or GameType.SoloSeries => FastPlay,
            GameType.VadevIdeve => VadevIdeve,
            _ => null,
        };

    public static GameSpec GenerateClassicDefaultGameSpec() => Read(ClassicBoard, BoardBonusMiddleClassic);

    public static GameSpec GenerateFastPlayDefaultGameSpec() => Read(FastPlayBoard, BoardBonusMiddleFast);

    /// <summary>
    /// An open board of 13 by 13 with its start in the centre; the rack size of 0 means that racks
    /// are not refilled.
    /// </summary>
    public static GameSpec GenerateVadevIdeveDefaultGameSpec() =>
        new(13, 13, new Coord(6, 6), rackSize: 0, new Dictionary<Coord, BoardBonusTileType>());

    /// <summary>
    /// Rows must be equally long, because the first one alone sets the width. The start square is
    /// stored among the bonus squares too, under its own kind: the classic star gives (7, 7).
    /// </summary>
    private static GameSpec Read(string[] rows, BoardBonusTileType start)
    {
        var bonusTiles = new Dictionary<Coord, BoardBonusTileType>();
        for (var y = 0; y < rows.Length; y++)
        for (var x = 0; x < rows[y].Length; x++)
            if (rows[y][x] != '.')
                bonusTiles.Add(
                    new Coord(x, y),
                    rows[y][x] switch
                    {
                        'd' => BoardBonusDL,
                        't' => BoardBonusTL,
                        'D' => BoardBonusDW,
                        'T' => BoardBonusTW,
                        _ => start,
                    }
                );
        // Any character that is not a dot or a known letter was read as a start, so a mistyped
        // drawing has two of them and Single throws.
        var startingCoord = bonusTiles.Single(square => square.Value == start).Key;
        return new GameSpec(rows[0].Length, rows.Length, startingCoord, RackSize, bonusTiles);
    }
}
