/*
 * Checks that a material recolours what a picture or a mesh shows, and that a change to it reaches
 * the screen by itself. The constructor gives one picture three grey texels and a Recolour
 * material that turns them black, red and white. The tests change that material or hand it to
 * Squares, which builds its own mesh, then call Draw for a frame and read pixels with At. A change
 * is visible only after the next Draw, which returns an empty string when nothing was painted.
 */
using System.Numerics;
using Lightbox;

namespace Lexaloo.Tests.Drawing;

public class MaterialTest : DrawingTest
{
    private static readonly Color Red = new(255, 0, 0);
    private static readonly Color Blue = new(0, 0, 255);

    private readonly Picture _picture;
    private readonly Material _material = new() { Shader = Shader.Recolour };

    public MaterialTest()
    {
        _picture = Show(10, 10, 30, 10, Color.White).Get<Picture>()!;
        // Dark, middle and light grey.
        var greys = new[] { new Color(51, 51, 51), new(128, 128, 128), new(204, 204, 204) };
        // Three texels over 30 pixels: dark fills 10 to 20, middle 20 to 30, light 30 to 40.
        _picture.Sprite = new(Texture.FromPixels("greys", 3, 1, greys));
        // The first three numbers are the greys' own shares, 51/255 = 0.2, 128/255 and 204/255 =
        // 0.8, so the texels meet the three colours exactly.
        _material.Set("_GrayScaleRange", new Vector4(0.2f, 128 / 255f, 0.8f, 1));
        _material.Set("_DarkColor", Color.Black);
        _material.Set("_MidColor", Red);
        _material.Set("_LightColor", Color.White);
        _picture.Material = _material;
    }

    [Fact]
    public void Greys_become_the_material_s_colours_and_follow_them()
    {
        Draw();
        Assert.Equal((0, 255, 255), (At(12, 15).R, At(25, 15).R, At(38, 15).G));

        _material.Set("_MidColor", Blue);
        Assert.NotEqual("", Draw());
        Assert.Equal(255, At(25, 15).B, 3f);
        // The same value again is no change, so nothing may be painted.
        _material.Set("_MidColor", Blue);
        Assert.Equal("", Draw());
        _picture.Material = null;
        Draw();
        // Pixel 25 has its centre at 25.5, 5 % of the way from the middle texel's centre to the
        // light one's: 128 + 0.05 * 76 = 131.8.
        Assert.Equal((132, 132), (At(25, 15).R, At(25, 15).G));
    }

    [Fact]
    public void A_copy_goes_its_own_way()
    {
        var copy = _material.Copy();
        copy.Set("_MidColor", Blue);
        copy.Set("_Color", Color.White.WithAlpha(0.5f));
        _picture.Material = copy;
        Draw();
        // Blue at half strength over black gives about 128, while the first material must still
        // hold red.
        Assert.Equal(128, At(25, 15).B, 3f);
        Assert.Equal(Red, _material.ColorOf("_MidColor"));
    }

    [Fact]
    public void A_pattern_lies_over_each_rectangle_but_not_beside_it()
    {
        var squares = Show(50, 50, 0, 0, Color.White).Add<Squares>();
        _material.Set("_PatternTex", Texture.FromPixels("half", 2, 1, [Blue, Color.Clear]));
        squares.Material = _material;
        Draw();
        // The squares cover 50 to 60 and 70 to 80. The pattern's blue half hides the left of both,
        // and its clear half lets the red through.
        Assert.Equal((Blue, Red), (At(50, 55), At(59, 55)));
        Assert.Equal((Blue, Red), (At(70, 55), At(79, 55)));
        Assert.Equal(Color.Black, At(65, 55));
    }

    [Fact]
    public void A_graphic_is_built_at_most_once_a_frame_and_not_for_its_material()
    {
        var squares = Show(50, 50, 0, 0, Color.White).Add<Squares>();
        squares.Material = _material;
        Draw();
        squares.Built = 0;
        for (var i = 0; i < 5; i++)
            squares.MarkAll();
        Draw();
        Draw();
        // Five marks before one frame cost one build, and the second frame none. A new colour is
        // painted without building the mesh again.
        Assert.Equal(1, squares.Built);
        _material.Set("_MidColor", Blue);
        Draw();
        Assert.Equal(1, squares.Built);
    }

    [Fact]
    public void A_turned_mesh_looks_like_an_upright_one()
    {
        var squares = Show(50, 50, 0, 0, Color.White).Add<Squares>();
        squares.Material = _material;
        squares.Place.LocalEuler = new(0, 0, 90);
        Draw();
        // A quarter turn about (50, 50) sends (x, y) to (-y, x), so the squares now stand at 40 to
        // 50 across and 50 to 60 and 70 to 80 up.
        Assert.Equal((Red, Red, Color.Black), (At(45, 55), At(45, 75), At(45, 65)));
    }

    [Fact]
    public void A_shadow_lies_behind_the_graphic_and_goes_with_it()
    {
        var item = Show(50, 50, 20, 20, Color.White);
        var shadow = item.Add<Shadow>();
        (shadow.Color, shadow.Distance) = (Blue, new(5, -5));
        Draw();
        // Moved by (5, -5), the shadow covers 55 to 75 across and 45 to 65 up.
        Assert.Equal((Color.White, Blue, Color.Black), (At(52, 52), At(72, 47), At(52, 47)));
        shadow.Enabled = false;
        Draw();
        Assert.Equal(Color.Black, At(72, 47));
    }

    /// <summary>Two middle grey squares of 10 units with a gap of 10 between them.</summary>
    [Fact]
    public void Another_shader_shows_at_once()
    {
        var item = Show(0, 0, 100, 100, Color.White);
        var material = new Material();
        material.Set("_MidColor", new Color(255, 0, 0));
        item.Get<Picture>()!.Sprite = new(Texture.FromPixels("grey", 1, 1, [new(128, 128, 128)]));
        item.Get<Picture>()!.Material = material;
        // This frame puts the material to use, so the shader changes on one that was already
        // drawn.
        Draw();
        material.Shader = Shader.Recolour;
        Draw();
        Assert.True(At(50, 50) is { R: > 240, G: < 10 });
    }

    private sealed class Squares : Graphic
    {
        private static readonly Texture Grey = Texture.FromPixels("grey", 1, 1, [new(128, 128, 128)]);

        public int Built { get; set; }

        public override Texture MainTexture => Grey;

        protected override void Build(MeshBuilder mesh)
        {
            Built++;
            for (var x = 0; x <= 20; x += 20)
            {
                // Indices count from the start of the mesh, so the second square's triangles must
                // begin at its own first vertex, 4.
                var first = mesh.VertexCount;
                mesh.AddVertex(new(new(x, 0, 0), Color, new(0, 0), new(0, 0)));
                mesh.AddVertex(new(new(x + 10, 0, 0), Color, new(1, 0), new(1, 0)));
                mesh.AddVertex(new(new(x + 10, 10, 0), Color, new(1, 1), new(1, 1)));
                mesh.AddVertex(new(new(x, 10, 0), Color, new(0, 1), new(0, 1)));
                mesh.AddTriangle(first, first + 2, first + 1);
                mesh.AddTriangle(first + 3, first + 2, first);
            }
        }
    }
}
