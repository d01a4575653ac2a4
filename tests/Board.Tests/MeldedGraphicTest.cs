/*
 * Checks which pieces BaseMeldedGraphic puts together for tiles that touch. A small grid of
 * characters stands for the board, Letters answers the base class's questions about it, and Pieces
 * builds the mesh and turns its quads back into the names of sprites. A lone tile yields its
 * quarters in the order bottom left, bottom right, top left, top right; neighbours change the
 * names and can add a corner.
 */
using Lexaloo.Board;
using Lightbox;

namespace Lexaloo.Tests.Board;

public sealed class MeldedGraphicTest : IDisposable
{
    private readonly TestStage _stage = new(Device.Phone375);

    public void Dispose() => _stage.Dispose();

    // Each square of the pictures is one of the grid: a is drawn, b belongs to somebody else.
    [Theory]
    [InlineData("a", "bottom_left_closed bottom_right_closed top_left_closed top_right_closed")]
    [InlineData(
        "aa",
        "bottom_left_closed bottom_open_horizontal top_left_closed top_open_horizontal "
            + "bottom_open_horizontal bottom_right_closed top_open_horizontal top_right_closed"
    )]
    [InlineData("ab", "bottom_left_closed bottom_open_horizontal top_left_closed top_open_horizontal")]
    [InlineData("a/b", "left_open_vertical right_open_vertical top_left_closed top_right_closed")]
    [InlineData("ab/b.", "left_open_vertical bottom_right_elbow top_left_closed top_open_horizontal")]
    [InlineData("ba/b.", "bottom_left_open_horizontal bottom_right_closed top_open_horizontal top_right_closed")]
    [InlineData(
        ".a/bb",
        "corner_bottom_right bottom_left_open_vertical right_open_vertical top_left_closed top_right_closed"
    )]
    [InlineData("ab/bb", "left_open_vertical open top_left_closed top_open_horizontal")]
    public void Each_quarter_takes_the_piece_that_fits_its_neighbours(string grid, string pieces)
    {
        // Kept inactive until atlas and grid are set, so that it does not start with neither.
        var tiles = new SceneObject("Tiles", _stage.Screen) { Active = false }.Add<Letters>();
        tiles.Atlas = Content.Load<SpriteAtlas>("pictures/meld").WaitInPlace();
        tiles.Grid = grid.Split('/');
        tiles.Object.Active = true;

        Assert.Equal(pieces, tiles.Pieces);
    }

    private sealed class Letters : BaseMeldedGraphic
    {
        [Set]
        public string[] Grid = [];

        public string Pieces
        {
            get
            {
                // Rows come first, then columns: "ab/b." is 2 by 2, "aa" is 1 by 2.
                SetSize(Grid.Length, Grid[0].Length);
                var mesh = new MeshBuilder();
                Build(mesh);
                var found = new List<string>();
                // A quad has four vertices, and its first one is enough to recognise the sprite.
                for (var i = 0; i < mesh.VertexCount; i += 4)
                {
                    // Texture coordinates are fractions, so the size of the texture turns them
                    // into pixels: 0.25 of a width of 256 is 64. The sprite whose corner is less
                    // than a tenth of a pixel away is the one drawn.
                    var corner =
                        mesh.Vertices[i].Uv * new System.Numerics.Vector2(MainTexture!.Width, MainTexture.Height);
                    found.Add(Atlas!.Sprites.First(one => (one.Source.Corner - corner).Length() < 0.1f).Name[..^3]);
                }
                return string.Join(' ', found);
            }
        }

        /// <summary>
        /// Only a is drawn, but below b counts as a neighbour too. That is why "ab" gives the
        /// pieces of a alone, open towards the right.
        /// </summary>
        protected override bool IsOccupied(int x, int y) => Grid[y][x] == 'a';

        protected override BoardNeighborFlags GetNeighborInfoForAll(int x, int y) =>
            GetNeighborInfo(x, y, (x, y) => Grid[y][x] != '.');
    }
}
