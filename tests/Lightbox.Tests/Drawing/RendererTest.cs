/*
 * Checks that a frame paints no more than it must and still shows the right pixels. Draw runs a
 * frame and returns the painted area as left, top, right and bottom, counted from the top of the
 * screen, or an empty string when nothing was painted; At counts y from the bottom. Many tests
 * therefore change one thing, draw, and look at both the area and the pixels. Those on Baked,
 * Zoomed and Steady also draw further frames, until the stage has settled.
 */
using Lightbox;

namespace Lexaloo.Tests.Drawing;

public class RendererTest : DrawingTest
{
    private static readonly Color Red = new(255, 0, 0);
    private static readonly Color Blue = new(0, 0, 255);

    [Fact]
    public void Only_what_changed_is_painted()
    {
        var item = Show(10, 10, 20, 20, Red);
        Show(60, 60, 20, 20, Blue);
        Assert.Equal("0 0 100 100", Draw());
        Assert.Equal((Red, Blue, Color.Black), (At(10, 10), At(79, 79), At(30, 30)));

        Assert.Equal("", Draw());
        // Setting the same position again must not count as a change.
        item.Box!.AnchoredPosition = item.Box.AnchoredPosition;
        Assert.Equal("", Draw());

        item.Box.AnchoredPosition = new(14, 10);
        // The old place, 10 to 30, and the new one, 14 to 34, are painted together with one pixel
        // around them: 9 to 35. Upwards 10 to 30 is 70 to 90 from the top, hence 69 to 91.
        Assert.Equal("9 69 35 91", Draw());
        Assert.Equal((Color.Black, Red), (At(13, 10), At(33, 10)));

        item.Destroy();
        Assert.Equal("13 69 35 91", Draw());
        Assert.Equal(Color.Black, At(20, 20));
    }

    [Fact]
    public void What_is_clear_paints_nothing_anew()
    {
        Show(10, 10, 20, 20, Red);
        Draw();
        var veil = Show(0, 0, 100, 100, new(0, 0, 255, 0));
        veil.Add<Group>().Alpha = 0.5f;
        // A clear picture paints nothing when it appears, whatever its group does. Only turning
        // visible, and clear again, paints its area.
        Assert.Equal("", Draw());

        veil.Get<Picture>()!.Color = Blue;
        Assert.Equal("0 0 100 100", Draw());
        veil.Get<Picture>()!.Color = new(0, 0, 255, 0);
        Assert.Equal("0 0 100 100", Draw());
        Assert.Equal(Red, At(15, 15));
    }

    [Fact]
    public void A_frame_without_a_change_allocates_nothing()
    {
        Show(10, 10, 20, 20, Red);
        // The first frames may allocate while caches fill and code is compiled, so they run before
        // the count starts. The count covers this thread alone.
        for (var i = 0; i < 50; i++)
            Stage.RunFrame();
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 50; i++)
            Stage.RunFrame();
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    [Fact]
    public void What_was_left_keeps_no_pictures()
    {
        using var rasters = new Rasters();
        var (left, shown) = (Make("left"), Make("shown"));
        left.Texture.Destroy();
        for (var i = 0; i < 600; i++)
            rasters.EndFrame();
        // Neither raster was asked for during the 600 frames, yet only the one whose texture was
        // destroyed has lost its image.
        Assert.Equal((true, false), (left.Raster.Image.Handle == 0, shown.Raster.Image.Handle == 0));

        (Texture Texture, Raster Raster) Make(string name)
        {
            var texture = Texture.FromPixels(name, 1, 1, [Red]);
            return (texture, rasters.Get(new(texture, new(0, 0, 1, 1), Color.White), 20, 20, rough: false));
        }
    }

    [Fact]
    public void What_cannot_be_baked_or_drawn_hides_nothing_else()
    {
        var large = Show(10, 10, 20, 20, Red);
        // This child reaches from 60 up to 190, far past the screen. Baked has to switch itself
        // off and leave its parent visible.
        Show(0, 50, 10, 130, Blue, large);
        var baked = large.Add<Baked>();
        Show(40, 40, 20, 20, Red).Add<Failing>();
        // Comes after the failing graphic, so it shows only if the frame goes on past the
        // exception, which is reported once.
        Show(70, 70, 20, 20, Blue);
        Draw();
        Assert.Equal((false, Red, Blue), (baked.Enabled, At(15, 15), At(75, 75)));
        Assert.Contains("no picture today", Assert.Single(TakeErrors()));
    }

    [Fact]
    public void A_camera_that_moves_with_its_canvas_changes_nothing_on_the_screen()
    {
        var camera = new SceneObject("Camera", box: false).Add<Camera>();
        var canvas = new SceneObject("Canvas").Add<Canvas>();
        (canvas.Mode, canvas.Camera) = (CanvasMode.Camera, camera);
        Show(10, 10, 20, 20, Red, canvas.Object);
        Draw();
        Assert.Equal(Red, At(15, 15));

        // The canvas hangs on the camera, so both move together and every pixel stays where it
        // was.
        camera.Place.Position = new(18, 7, 0);
        Assert.Equal("", Draw());
    }

    [Fact]
    public void The_last_sibling_lies_on_top()
    {
        var lower = Show(10, 10, 20, 20, Red);
        Show(20, 10, 20, 20, Blue);
        Draw();
        Assert.Equal(Blue, At(25, 15));
        lower.Order = 1;
        Draw();
        Assert.Equal(Red, At(25, 15));
    }

    [Fact]
    public void Groups_fade_and_clips_cut_what_lies_below()
    {
        var outer = Show(10, 10, 40, 40, Red);
        outer.Add<Group>().Alpha = 0.5f;
        outer.Add<Clip2D>();
        var inner = Show(20, 20, 40, 40, Blue, outer);
        Draw();
        // Red at half strength over black is 128. Blue at half strength over that leaves 64 red
        // and adds 128 blue. The clip ends at 50, so 55 stays black although the inner square
        // reaches 70.
        Assert.Equal(new Color(128, 0, 0), At(15, 15));
        Assert.Equal(new Color(64, 0, 128), At(45, 45));
        Assert.Equal(Color.Black, At(55, 45));

        inner.Add<Group>().IgnoresParents = true;
        outer.Get<Clip2D>()!.Enabled = false;
        Draw();
        Assert.Equal((Blue, Blue), (At(45, 45), At(55, 45)));
    }

    [Fact]
    public void What_is_baked_looks_the_same_and_follows_its_parts()
    {
        var panel = Show(10, 10, 60, 60, Red);
        var part = Show(50, 50, 20, 20, Blue, panel);
        Draw();
        var plain = Pixels;
        var baked = panel.Add<Baked>();
        Draw();
        Assert.Equal(plain, Pixels);

        part.Get<Picture>()!.Color = Color.White;
        // The part covers 60 to 80, and inside something baked two pixels around it are painted:
        // 58 to 82, and 18 to 42 from the top.
        Assert.Equal("58 18 82 42", Draw());
        Assert.Equal((Color.White, Red), (At(79, 79), At(15, 15)));

        foreach (var scale in (float[])[1.25f, 0.5f])
        {
            panel.Place.LocalScale = new(scale, scale, 1);
            Draw();
            // The frame after a change of scale paints once more, and the next one nothing. Only
            // this settled state has to equal what is drawn without baking.
            Assert.NotEqual("", Draw());
            Assert.Equal("", Draw());
            var settled = Pixels;
            baked.Enabled = false;
            Draw();
            Assert.Equal(settled, Pixels);
            baked.Enabled = true;
            Draw();
        }
    }

    [Fact]
    public void What_is_baked_and_grows_is_seldom_painted_as_a_whole()
    {
        var panel = Show(0, 0, 30, 30, Red);
        var part = Show(10, 0, 20, 30, Blue, panel);
        panel.Add<Baked>();
        Draw();
        var whole = 0;
        for (var i = 1; i <= 30; i++)
        {
            part.Box!.AnchoredPosition = new(10 + i, 0);
            // The panel starts at 0, so an area that begins there is the whole panel, while the
            // moving part alone starts further right. Of 30 steps at most 4 may paint it all.
            whole += Draw().StartsWith("0 ", StringComparison.Ordinal) ? 1 : 0;
        }
        Assert.InRange(whole, 1, 4);
    }

    [Fact]
    public void What_is_baked_shows_while_it_grows_out_of_nothing()
    {
        var panel = Show(10, 10, 60, 60, Red);
        panel.Add<Baked>();
        // Size zero leaves nothing to bake, for two frames in a row. The first frame after it must
        // already show the panel, 60 * 0.2 = 12 pixels wide.
        foreach (var scale in (float[])[0.5f, 0, 0])
        {
            panel.Place.LocalScale = new(scale);
            Draw();
        }
        panel.Place.LocalScale = new(0.2f);
        Draw();
        Assert.Equal(Red, At(15, 15));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_is_baked_in_something_zoomed_is_painted_once(bool isZoomed)
    {
        var board = Show(10, 10, 80, 80, Red);
        board.Place.LocalScale = new(0.5f, 0.5f, 1);
        if (isZoomed)
            board.Add<Zoomed>();
        Show(0, 0, 40, 40, Blue, board).Add<Baked>();
        Draw();
        // Without Zoomed the scale of 0.5 makes the second frame paint again; with it the first
        // frame is final.
        Assert.Equal(isZoomed, Draw() == "");
    }

    [Fact]
    public void A_mesh_of_pictures_is_sharp_once_its_size_rests()
    {
        var item = Show(10, 10, 0, 0, Red);
        var halves = item.Add<Halves>();
        Draw();
        item.Place.LocalScale = new(1.5f, 1.5f, 1);
        Draw();
        Assert.NotEqual("", Draw());
        Assert.Equal("", Draw());
        var settled = Pixels;
        halves.Enabled = false;
        Draw();
        // Switching the graphic off and on has it drawn afresh at the new size, to compare with
        // what had settled.
        halves.Enabled = true;
        Draw();
        Assert.Equal(settled, Pixels);
    }

    [Fact]
    public void What_is_steady_moves_by_whole_pixels()
    {
        var item = Show(10, 10, 20, 20, Red);
        Show(5.4f, 0, 5, 5, Blue, item);
        item.Add<Steady>();
        Draw();
        item.Box!.AnchoredPosition = new(10.3f, 10.2f);
        // 10.3 and 10.2 both round to the old 10, so nothing moves. 10.7 rounds to 11, and the
        // child then starts at 16.4, shown from pixel 16.
        Assert.Equal("", Draw());
        item.Box.AnchoredPosition = new(10.7f, 10);
        Draw();
        Assert.Equal((Red, Blue), (At(15, 12), At(16, 12)));
    }

    [Fact]
    public void A_snapshot_between_frames_leaves_nothing_unpainted()
    {
        var panel = Show(10, 10, 60, 60, Red);
        panel.Add<Baked>();
        Draw();
        panel.Get<Picture>()!.Color = Blue;
        // The snapshot is taken before the frame that paints the change. It has to show blue
        // itself and still leave the change for the next Draw.
        using (var shot = Snapshot.Take(Stage))
            Assert.Equal(Blue, shot.GetPixel(20, 70).ToColor());
        Draw();
        Assert.Equal(Blue, At(20, 20));
    }

    [Fact]
    public void What_a_turn_in_space_leaves_is_seen_from_the_front()
    {
        var item = Show(50, 50, 40, 40, Red);
        item.Place.LocalEuler = new(0, 60, 0);
        Draw();
        // Turned by 60 degrees about its left edge, the square keeps 40 * cos 60 = 20 pixels of
        // width and ends at 70.
        Assert.Equal((Red, Color.Black), (At(68, 60), At(72, 60)));
    }

    private sealed class Halves : Graphic
    {
        private static readonly Texture Both = Texture.FromPixels("halves", 2, 1, [Red, Blue]);

        public override Texture MainTexture => Both;

        protected override void Build(MeshBuilder mesh) =>
            mesh.AddQuad(new(0, 0, 20, 20), new(0, 0, 1, 1), Color.White);
    }

    private sealed class Failing : Graphic
    {
        /// <summary>
        /// The mesh stays empty, so the area comes from the box.
        /// </summary>
        internal override Area Reach => Box!.Area;
        internal override int Cost => 0;

        protected override void Build(MeshBuilder mesh) { }

        internal override void Draw(Painter painter) => throw new InvalidOperationException("no picture today");
    }

    [Fact]
    public void A_group_that_leaves_its_parents_is_painted_anew()
    {
        var outer = Show(10, 10, 40, 40, Red);
        outer.Add<Group>().Alpha = 0;
        var inner = Show(0, 0, 40, 40, Blue, outer).Add<Group>();
        Draw();
        // The outer group's alpha of 0 hid this one. Leaving the parents changes no colour or
        // place of its own, yet it must be painted.
        inner.IgnoresParents = true;
        Draw();
        Assert.Equal(Blue, At(20, 20));
    }
}
