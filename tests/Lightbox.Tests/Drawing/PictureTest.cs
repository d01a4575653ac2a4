/*
 * Checks how a picture turns its sprite, shape, fill and colour into pixels, into a mesh and into
 * places that can be touched. A test sets up a picture with Show, changes it, calls Draw and
 * compares single pixels through At, whose y counts upwards from the bottom of a screen of 100 by
 * 100. One test also draws the stage through a Renderer onto a bitmap of its own and compares it
 * whole. The small components at the end change meshes between building and drawing.
 */
using System.Numerics;
using System.Text;
using Lightbox;
using SkiaSharp;

namespace Lexaloo.Tests.Drawing;

public class PictureTest : DrawingTest
{
    /// <summary>
    /// The largest difference, in steps of 0 to 255, that two ways of drawing may show in one
    /// colour byte.
    /// </summary>
    private const int Unseen = 40;

    private static readonly Color Red = new(255, 0, 0);

    // A white frame, one pixel wide, around red.
    private static Sprite Framed()
    {
        // Index 4 is the centre of the 3 by 3 pixels. With a border of one on each side, the
        // stretched middle is just that red pixel.
        var pixels = Enumerable.Repeat(Color.White, 9).ToArray();
        pixels[4] = Red;
        var texture = Texture.FromPixels("framed", 3, 3, pixels);
        return new("framed", texture, new(0, 0, 3, 3), new(1, 1, 1, 1));
    }

    [Fact]
    public void A_sliced_picture_keeps_its_borders()
    {
        var picture = Show(10, 10, 30, 20, Color.White).Get<Picture>()!;
        (picture.Sprite, picture.Shape) = (Framed(), PictureShape.Sliced);
        Draw();
        // The picture covers 10 to 40 across and 10 to 30 up. Though it is ten times as wide as
        // its texture, the white frame stays one pixel wide.
        Assert.Equal((Color.White, Red, Red, Color.White), (At(10, 20), At(11, 20), At(38, 28), At(39, 29)));

        // Nine patches of four corners make 36 vertices. The first patch is the bottom left
        // corner, in coordinates that start at the picture's own corner.
        Assert.Equal(36, picture.Mesh.VertexCount);
        Assert.Equal(
            [new(10 - 10, 0, 0), new(0, 1, 0), new(1, 1, 0), new(1, 0, 0)],
            picture.Mesh.Vertices[..4].ToArray().Select(vertex => vertex.Position)
        );
        // The least size that holds both borders, 1 + 1 each way, and not the 3 of the texture.
        Assert.Equal(new Vector2(2), picture.PreferredSize);
    }

    [Fact]
    public void A_picture_larger_than_the_screen_is_stretched_mirrored_and_faded_like_others()
    {
        const int side = 300;
        // Red grows with the column and green with the row, by one every two pixels, so a colour
        // tells which texel is seen. The highest value, 149, fits in a byte. The first row is the
        // lowest.
        var pixels = Enumerable
            .Range(0, side * side)
            .Select(static at => new Color((byte)(at % side / 2), (byte)(at / side / 2), 0));
        var texture = Texture.FromPixels("large", side, side, [.. pixels]);
        var picture = Show(-50, -50, 400, 400, Color.White).Get<Picture>()!;
        picture.Sprite = new("large", texture, new(0, 0, side, side), new(100, 100, 100, 100));
        picture.Shape = PictureShape.Sliced;
        Draw();
        // Pixel 0 is 50 into the picture, inside the unscaled border: 50 / 2 = 25. Pixel 90 is 140
        // in, 40 into a middle that is stretched from 100 to 200, so it shows texel 100 + 20 =
        // 120, which is 60.
        Assert.Equal((new Color(25, 25, 0), new Color(60, 60, 0)), (At(0, 0), At(90, 90)));

        picture.Shape = PictureShape.Simple;
        (picture.Box!.SizeDelta, picture.Box.AnchoredPosition) = (new(side), new(100, 0));
        picture.Place.LocalScale = new(-1, 1, 1);
        Draw();
        Draw();
        // Mirrored about its left edge at 100, the picture runs from there to the left. Pixel 89
        // shows texel 10, so red is 5, and pixel 0 shows texel 99, so red is 49.
        Assert.Equal((new Color(5, 0, 0), new Color(49, 10, 0)), (At(89, 0), At(0, 20)));
        picture.Color = Color.White with { A = 127 };
        Draw();
        // 127/255 of (49, 10) over black is (24, 5).
        Assert.Equal(new Color(24, 5, 0), At(0, 20));
    }

    [Fact]
    public void A_large_drawing_that_comes_into_sight_is_there_at_once()
    {
        const string drawing = "<svg viewBox='0 0 300 300'><path d='M0 0H300V300H0z' fill='#F00'/></svg>";
        var texture = Texture.Read("red.svg", new MemoryStream(Encoding.UTF8.GetBytes(drawing)));
        var picture = Show(0, -340, 300, 300, Color.White).Get<Picture>()!;
        picture.Sprite = new("red", texture, new(0, 0, 300, 300), default);
        Draw();
        // The top edge lies at -340 + 300 = -40, below the screen. After the move it lies at 50,
        // and a single frame has to show it.
        Assert.Equal(Color.Black, At(10, 10));
        picture.Box!.AnchoredPosition = new(0, -250);
        Draw();
        Assert.Equal((Red, Color.Black), (At(10, 49), At(10, 50)));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_sliced_picture_shows_a_share_with_its_borders(bool isAltered)
    {
        // Half of 30 pixels ends at 25, so 24 and 26 lie on either side of the cut. The pixels
        // that stay must equal those of the whole picture: the fill cuts and doesn't squeeze. A
        // modifier that changes nothing must not alter this.
        var picture = Show(10, 10, 30, 20, Color.White).Get<Picture>()!;
        if (isAltered)
            picture.Object.Add<Unchanged>();
        (picture.Sprite, picture.Shape) = (Framed(), PictureShape.Sliced);
        Draw();
        var whole = (Left: At(10, 20), At(24, 20), At(26, 20), Right: At(39, 20));
        picture.Fill = 0.5f;
        Draw();
        Assert.Equal((whole.Left, whole.Item2, Color.Black), (At(10, 20), At(24, 20), At(26, 20)));
        picture.FillFrom = FillFrom.Right;
        Draw();
        Assert.Equal((whole.Right, whole.Item3, Color.Black), (At(39, 20), At(26, 20), At(24, 20)));
    }

    /// <summary>
    /// A threshold of 0 lets touches hit everywhere, even in the hole and the unfilled part. Above
    /// 0 the clear centre drops out, and so does what Fill leaves off, though Simple takes no
    /// notice of Fill. No alpha reaches 1.1, so nothing is hit there.
    /// </summary>
    [Theory]
    [InlineData(0, PictureShape.Sliced, 0.5f, FillFrom.Left, "left hole right")]
    [InlineData(0.5f, PictureShape.Simple, 0.5f, FillFrom.Left, "left right")]
    [InlineData(0.5f, PictureShape.Sliced, 0.5f, FillFrom.Left, "left")]
    [InlineData(0.5f, PictureShape.Sliced, 0.5f, FillFrom.Right, "right")]
    [InlineData(0.5f, PictureShape.Sliced, 0, FillFrom.Left, "")]
    [InlineData(0.5f, PictureShape.Filled, 0.5f, FillFrom.Clockwise, "right")]
    [InlineData(1.1f, PictureShape.Simple, 1, FillFrom.Left, "")]
    public void Touches_go_through_where_too_little_of_a_picture_shows(
        float threshold,
        PictureShape shape,
        float fill,
        FillFrom from,
        string touched
    )
    {
        var pixels = Enumerable.Repeat(Color.White, 9).ToArray();
        pixels[4] = Color.Clear;
        var texture = Texture.FromPixels("hole", 3, 3, pixels);
        var picture = Show(10, 10, 30, 20, Color.White).Get<Picture>()!;
        // The answers must be the same with borders and without.
        foreach (var border in new Edges[] { new(1, 1, 1, 1), default })
        {
            picture.Sprite = new("hole", texture, new(0, 0, 3, 3), border);
            (picture.Shape, picture.Fill, picture.FillFrom) = (shape, fill, from);
            picture.AlphaHitTestMinimumThreshold = threshold;
            Frame();

            var places = new (string Name, Vector2 Place)[]
            {
                ("left", new(10.5f, 20)),
                ("hole", new(25, 20)),
                ("right", new(39.5f, 20)),
            };
            Assert.Equal(
                touched,
                string.Join(
                    " ",
                    places.Where(one => picture.IsRaycastLocationValid(one.Place, null)).Select(one => one.Name)
                )
            );
        }
    }

    [Fact]
    public void A_round_picture_leaves_its_corners_out()
    {
        var shown = Show(10, 10, 20, 20, Red);
        // The plain square would otherwise fill the corners that the round one leaves out.
        shown.Get<Picture>()!.Enabled = false;
        shown.Add<RawPicture>().Round = true;
        shown.Get<RawPicture>()!.Color = Red;
        Draw();
        // The circle has its centre at (20, 20) and a radius of 10. Pixel (11, 11) is 8.5 away
        // both ways, about 12 in all, so it is outside, while (20, 11) is inside.
        Assert.Equal((Color.Black, Red, Red, Color.Black), (At(11, 11), At(20, 11), At(20, 20), At(28, 28)));
    }

    [Fact]
    public void A_sliced_picture_without_a_middle_keeps_its_borders_too()
    {
        var row = new[] { Color.White, Color.White, Red, Color.White };
        var texture = Texture.FromPixels("halves", 4, 4, [.. row, .. row, .. row, .. row]);
        var picture = Show(10, 10, 30, 20, Color.White).Get<Picture>()!;
        // Borders of 2 and 2 use up all 4 columns, so no texel is left for the middle. What is
        // stretched there must be red, as beside the seam, and the outer columns keep their size.
        picture.Sprite = new("halves", texture, new(0, 0, 4, 4), new(2, 2, 2, 2));
        picture.Shape = PictureShape.Sliced;
        Draw();
        Assert.Equal((Color.White, Red, Red, Color.White), (At(11, 20), At(12, 20), At(38, 20), At(39, 20)));
    }

    [Theory]
    [InlineData(PictureShape.Simple, 30, 25)]
    [InlineData(PictureShape.Sliced, 12, 13)]
    public void Margins_that_were_cut_off_a_sprite_stay_free(PictureShape shape, int left, int bottom)
    {
        var texture = Texture.FromPixels("cut", 1, 1, [Red]);
        var picture = Show(10, 10, 40, 40, Color.White).Get<Picture>()!;
        // The edges are given as left, top, right, bottom. With its margins the sprite measures 4
        // by 8. Simple scales the margins too: 10 + 2 * 10 = 30 and 10 + 3 * 5 = 25. Sliced keeps
        // them as they are: 10 + 2 = 12 and 10 + 3 = 13.
        picture.Sprite = new("cut", texture, new(0, 0, 1, 1), border: new(2, 4, 1, 3), insets: new(2, 4, 1, 3));
        picture.Shape = shape;
        Draw();
        Assert.Equal((Color.Black, Color.Black, Red), (At(left - 1, 30), At(30, bottom - 1), At(left, bottom)));
    }

    [Theory]
    [InlineData(FillFrom.Left, 10, 11, true)]
    [InlineData(FillFrom.Right, 10, 11, false)]
    [InlineData(FillFrom.Bottom, 48, 12, true)]
    [InlineData(FillFrom.Top, 48, 12, false)]
    [InlineData(FillFrom.Clockwise, 40, 48, true)]
    [InlineData(FillFrom.Clockwise, 20, 48, false)]
    [InlineData(FillFrom.Counterclockwise, 20, 48, true)]
    public void A_filled_picture_shows_its_share(FillFrom from, int x, int y, bool shows)
    {
        var picture = Show(10, 10, 40, 40, Red).Get<Picture>()!;
        picture.Sprite = new Sprite(Texture.White);
        (picture.Shape, picture.FillFrom, picture.Fill) = (PictureShape.Filled, from, 0.25f);
        Draw();
        Assert.Equal(shows ? Red : Color.Black, At(x, y));
    }

    [Fact]
    public void A_modifier_changes_what_a_picture_draws()
    {
        var item = Show(10, 10, 20, 20, Color.White);
        item.Add<Reddening>();
        Draw();
        Assert.Equal(Red, At(20, 20));
    }

    [Theory]
    [InlineData(1, 0, false)]
    [InlineData(-1, 0, false)]
    [InlineData(0, 1, false)]
    [InlineData(0, -1, false)]
    [InlineData(1, 0, true)]
    [InlineData(0, -1, true)]
    [InlineData(1, 1, false)]
    public void Colours_run_from_one_side_to_the_other(int right, int up, bool isPicture)
    {
        var item = Show(10, 10, 80, 80, Color.White);
        if (isPicture)
            item.Get<Picture>()!.Sprite = new(Texture.FromPixels("white", 1, 1, [Color.White]));
        item.Add<Fading>().Way = new(right, up);
        Draw();
        // 38 of the 40 pixels from the centre to the edge, so the colour is nearly the pure one
        // but not quite: about 247 of 255.
        Assert.InRange(At(50 - 38 * right, 50 - 38 * up).R, 240, 255);
        Assert.InRange(At(50, 50).R, 120, 135);
        Assert.InRange(At(50 + 38 * right, 50 + 38 * up).R, 0, 15);
        // Across the way they are the same.
        var beside = At(50 - 20 * right + 20 * up, 50 - 20 * up - 20 * right);
        Assert.InRange(At(50 - 20 * right, 50 - 20 * up).R - beside.R, -2, 2);
    }

    [Theory]
    [InlineData(50, 50, 20, 1, 255)]
    [InlineData(3, 90, 200, 1, 100)]
    [InlineData(95, 40, 90, -1, 255)]
    [InlineData(50, -5, 0.01f, 1.7f, 180)]
    public void A_turned_picture_looks_as_on_a_canvas_whose_pixels_are_out_of_reach(
        float x,
        float y,
        float degrees,
        float scale,
        byte alpha
    )
    {
        // A background that isn't black makes errors in blending the half clear pictures visible.
        Show(0, 0, 100, 100, new(0, 40, 90));
        var picture = Show(x, y, 40, 30, Color.White with { A = alpha }).Get<Picture>()!;
        picture.Sprite = Framed();
        (picture.Place.LocalEuler, picture.Place.LocalScale) = (new(0, 0, degrees), new(scale, 1, 1));
        Draw();
        // Blue, green, red, alpha: the bytes are compared in pairs, so both sides need the same
        // order.
        using var plain = new SKBitmap(100, 100, SKColorType.Bgra8888, SKAlphaType.Premul);
        using var canvas = new SKCanvas(plain);
        using var renderer = new Renderer(Stage);
        renderer.Draw(canvas, default, 100, 100);
        renderer.Draw(canvas, default, 100, 100);
        Draw();
        Assert.All(Pixels.Zip(plain.Bytes), pair => Assert.InRange(pair.First - pair.Second, -Unseen, Unseen));
    }

    [Fact]
    public void One_that_is_far_larger_than_the_screen_still_shows()
    {
        var item = Show(0, 0, 100, 100, Color.White);
        item.Get<Picture>()!.Sprite = new(Texture.FromPixels("red", 1, 1, [new(255, 0, 0)]));
        item.Place.LocalScale = new(1000);
        Draw();
        Assert.Equal(new Color(255, 0, 0), At(50, 50));
    }

    private sealed class Unchanged : Component, IMeshModifier
    {
        public void ModifyMesh(MeshBuilder mesh) { }
    }

    private sealed class Fading : Component, IMeshModifier
    {
        public Vector2 Way { get; set; }

        public void ModifyMesh(MeshBuilder mesh)
        {
            // The reference writes the colour into the mesh itself and not into a copy.
            foreach (ref var vertex in mesh.Vertices)
            {
                // Positions run from 0 to 80, so this maps them to -1 to 1 about the centre before
                // measuring how far they lie along Way.
                var way = Vector2.Dot(new Vector2(vertex.Position.X, vertex.Position.Y) / 40 - Vector2.One, Way);
                // Dividing by the squared length makes diagonals end at pure colours too: for (1,
                // 1) the far corner gives 2 / 2 / 2 = 0.5, so the share is 1.
                vertex.Color = Color.Lerp(Red, new(0, 0, 255), 0.5f + way / 2 / Way.LengthSquared());
            }
        }
    }

    private sealed class Reddening : Component, IMeshModifier
    {
        public void ModifyMesh(MeshBuilder mesh)
        {
            foreach (ref var vertex in mesh.Vertices)
                vertex.Color = Red;
        }
    }
}
