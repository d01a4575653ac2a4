/*
 * Lays out a board from templates. OnCreated clones a square for each cell of the classic game and
 * then a tile for each letter, into two objects that fill the box, and Put gives each clone its
 * place and size. Letters is worked out once from Words and shared by all boards; SampleMeld reads
 * it too, so a change to Words also changes the melds.
 */
using System.Numerics;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Board;
using Lightbox;

namespace Lexaloo.Client.Gallery;

/// <summary>Fills its box with squares and tiles, as they look in a game.</summary>
public sealed class SampleBoard : Component
{
    private const float Gap = 2;
    private const float TileSize = 46;

    /// <summary>
    /// Has to stay above Letters, whose initialiser reads it, since static initialisers run in the
    /// order they are written.
    /// </summary>
    private static readonly (string Word, int Column, int Row, bool Down, bool Staged)[] Words =
    [
        ("BLOOM", 3, 3, true, false),
        ("GARDEN", 5, 7, false, false),
        ("RIVER", 7, 7, true, false),
        ("VOICE", 7, 9, false, false),
        ("NECT", 10, 7, true, false),
        ("TREK", 10, 10, false, false),
        ("JOK", 13, 7, true, true),
        ("PLANT", 0, 12, false, false),
        ("HOUSE", 9, 13, false, false),
        ("WIN", 4, 0, false, false),
    ];

    private static readonly GameSpec Spec = GameSpecUtils.GetDefaultGameSpec(GameType.Classic)!;

    /// <summary>Stands on each occupied square in place of the usual tiles.</summary>
    [Set]
    public SceneObject? Tile { get; set; }

    /// <summary>
    /// One gap is added to the width because the gap after the last column falls outside the box. A
    /// box 748 wide with 15 columns gives (748 + 2) / 15 = 50. The height isn't looked at, so cells
    /// are square.
    /// </summary>
    private Vector2 Cell => new((Box!.Area.Width + Gap) / Spec.Width);

    protected override void OnCreated()
    {
        var squares = new SceneObject("Squares", Object) { Order = 0 };
        Fill(squares);
        squares.Add<Baked>();
        for (var row = 0; row < Spec.Height; row++)
        {
            for (var column = 0; column < Spec.Width; column++)
                Put(
                    Load(SquareTemplates.AddressOf(Spec.GetBonusTileTypeAtCoord(new(column, row)))),
                    squares,
                    column,
                    row
                );
        }
        var tiles = new SceneObject("Tiles", Object);
        Fill(tiles);
        foreach (var ((x, y), (letter, isStaged, _)) in Letters)
        {
            // A template that was set stands for staged and played tiles alike.
            var template = Tile ?? Load(isStaged ? "common/TileStaged" : "common/Tile");
            var tile = Put(template, tiles, x, y);
            tile.Name = $"Tile {letter}";
            tile.Find("Letter")!.Get<Label>()!.Text = $"{letter}";
            tile.Find("Points")!.Get<Label>()!.Text = $"{PointsOf(letter)}";
        }
    }

    /// <summary>Who played what, by column and row; the two players take turns.</summary>
    internal static Dictionary<(int X, int Y), (char Letter, bool IsStaged, int Player)> Letters { get; } = Play();

    private static Dictionary<(int X, int Y), (char Letter, bool IsStaged, int Player)> Play()
    {
        var letters = new Dictionary<(int X, int Y), (char Letter, bool IsStaged, int Player)>();
        foreach (var (turn, (word, column, row, isDown, isStaged)) in Words.Index())
        {
            // Where words cross, TryAdd leaves the cell to the earlier one. GARDEN is turn 1 and
            // so player 2's; its R at (7, 7) stays so, although RIVER, which starts there, is
            // player 1's.
            for (var i = 0; i < word.Length; i++)
                letters.TryAdd(isDown ? (column, row + i) : (column + i, row), (word[i], isStaged, turn % 2 + 1));
        }
        return letters;
    }

    private static SceneObject Load(string address) => Content.Load<SceneObject>(address).WaitInPlace()!;

    /// <summary>
    /// Expects capitals, as in Words. Whatever isn't listed counts 1, so JOK shows 10, 1 and 5.
    /// </summary>
    private static int PointsOf(char letter) =>
        letter switch
        {
            'J' or 'Q' or 'Z' => 10,
            'X' => 8,
            'F' or 'K' or 'V' or 'W' => 5,
            'B' or 'H' or 'Y' => 4,
            'G' or 'M' or 'P' or 'U' => 3,
            'C' or 'D' => 2,
            _ => 1,
        };

    /// <summary>
    /// Anchors in both corners with no size of its own make the item as large as its parent.
    /// </summary>
    private static void Fill(SceneObject item) =>
        (item.Box!.AnchorMin, item.Box.AnchorMax, item.Box.SizeDelta) = (Vector2.Zero, Vector2.One, Vector2.Zero);

    private SceneObject Put(SceneObject template, SceneObject parent, int column, int row)
    {
        var item = template.Clone(parent);
        var box = item.Box!;
        (box.AnchorMin, box.AnchorMax) = (new(0, 1), new(0, 1));
        // Aims at the middle of the square, down from the top left corner. With cells of 50,
        // column 0 gives 25 - 1 = 24, half of a 48 wide square, which therefore begins right at
        // the edge.
        box.AnchoredPosition =
            (new Vector2(column, -row) + new Vector2(0.5f, -0.5f)) * Cell - new Vector2(Gap, -Gap) / 2;
        var size = Cell.X - Gap;
        // Templates of exactly the tile size are scaled, so that their letter and points grow with
        // them: 48 / 46 is about 1.04. Others are given the new size instead.
        if (box.SizeDelta.X == TileSize)
            box.LocalScale = new(size / TileSize, size / TileSize, 1);
        else
            box.SizeDelta = new(size);
        return item;
    }
}
