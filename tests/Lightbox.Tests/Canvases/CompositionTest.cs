/*
 * Checks which views the stage composes and in which order, what cameras show and touch, and how
 * pixels, canvas units and world units convert into each other. Canvases and cameras are built in
 * code, one property is changed, and the result is read again, mostly without a frame between, so
 * a change has to take effect by itself. Order gives the composition as the names of its views
 * from back to front.
 */
using System.Numerics;
using Lightbox;

namespace Lexaloo.Tests.Scenes;

public class CompositionTest : StageTest
{
    [Fact]
    public void Views_lie_by_camera_depth_sorting_and_place_with_overlays_on_top()
    {
        // The canvases are made in an order unlike the expected one, so the order of creation
        // can't make the test pass.
        var overlay = Canvas("overlay", camera: null);
        var high = Canvas("high", Camera("upper", depth: 2));
        var low = Camera("lower", depth: 1);
        // The sorting layer outranks the order: "rack" lies above "ordered" though its own order
        // was left alone.
        Canvas("rack", low).SortingLayer = "Rack";
        Canvas("ordered", low).SortingOrder = 1;
        var plain = Canvas("plain", low);
        // A canvas inside another is drawn as part of it, so "lifted" is missing from the list
        // until it sorts for itself.
        var nested = new SceneObject("lifted", new SceneObject("inner", plain.Object)).Add<Canvas>();
        Assert.Equal("plain ordered rack high overlay", Order());

        // It still belongs to the lower camera, so even the Tooltip layer stays below "high".
        nested.OwnSorting = true;
        nested.SortingLayer = "Tooltip";
        Assert.Equal("plain ordered rack lifted high overlay", Order());

        // A disabled camera takes its canvases along, the nested one too.
        low.Enabled = false;
        Assert.Equal("high overlay", Order());
        high.Enabled = false;
        overlay.Object.Active = false;
        Assert.Equal("", Order());
    }

    [Fact]
    public void A_camera_shows_only_its_canvases_and_what_is_loose_on_its_layers()
    {
        var first = Camera("first", depth: 1);
        var second = Camera("second", depth: 2);
        // Shown layers are a bit mask, so 1 << 8 shows layer 8 alone. "hidden" lies on a layer
        // that only the second camera shows but belongs to the first, so neither draws it.
        first.ShownLayers = 1 << 8;
        second.ShownLayers = 1 << 5;
        Canvas("board", first).Object.Layer = 8;
        Canvas("hidden", first).Object.Layer = 5;
        // This picture has no canvas above it and is found by its layer alone, as a view named
        // after itself and not after its root.
        new SceneObject("loose", new SceneObject("root")) { Layer = 8 }.Add<Picture>();

        Assert.Equal("board loose", Order());
    }

    [Fact]
    public void A_camera_follows_an_object_to_another_layer()
    {
        var camera = Camera("camera", depth: 1);
        camera.ShownLayers = 1 << 8;
        var board = Canvas("board", camera).Object;
        // The board is still on its first layer, which the mask leaves out.
        Assert.Equal("", Order());

        board.Layer = 8;

        Assert.Equal("board", Order());
    }

    [Fact]
    public void Inside_a_canvas_a_camera_shows_and_touches_only_what_is_for_it()
    {
        var camera = Camera("camera", depth: 1);
        camera.ShownLayers = 1 << 8;
        var board = Canvas("board", camera).Object;
        board.Layer = 8;
        board.Add<CanvasRaycaster>();
        var (tile, other) = (new SceneObject("tile", board), new SceneObject("other", board));
        // The pictures overlap at the touched point. Later siblings lie above earlier ones and
        // children above their parents, so "below" is hit first.
        tile.Add<Picture>();
        other.Add<Picture>();
        var below = new SceneObject("below", other);
        below.Add<Picture>();
        Frame();
        Assert.Equal("below", Touched());

        // Two rules hide the upper pictures: "below" is meant for another camera, and "other" is
        // on a layer this one doesn't show. The touch falls through to "tile", and the description
        // has to agree.
        below.OnlyCamera = Camera("second", depth: 0);
        other.Layer = 5;
        Assert.Equal("tile", Touched());
        Assert.StartsWith("board/tile ", StageDescription.Of(Stage));
        Assert.DoesNotContain("other", StageDescription.Of(Stage));

        string? Touched() => Stage.Pointers.FindHit(new PointerEvent { Position = new(187, 406) })?.Object.Name;
    }

    [Fact]
    public void A_canvas_fills_its_cameras_view_wherever_the_camera_stands()
    {
        var camera = Camera("camera", depth: 0);
        // The right half of 400 by 800 pixels is 200 by 800, which at scale 2 makes a canvas of
        // 100 by 400 units.
        camera.Viewport = new(0.5f, 0, 0.5f, 1);
        camera.Place.Position = new(18, 0, -10);
        var canvas = Canvas("canvas", camera);
        canvas.Scale = 2;
        Stage.Display.SetSize(400, 800, fullScreen: false);

        Assert.Equal(new(100, 400), canvas.Box!.Area.Size);
        Assert.Equal(new(100, 400), canvas.Box.SizeDelta);
        // 80 pixels, or 40 units of the canvas, are one unit of the world.
        var corner = new SceneObject("corner", canvas.Object);
        // Both anchors at one put the object on the canvas's upper right corner: 50 units right
        // and 200 up from the middle, or 1.25 and 5 in the world. Its depth of 90 is 100 in front
        // of the camera at -10.
        corner.Box!.AnchorMin = corner.Box.AnchorMax = Vector2.One;
        AssertNear(new(18 + 50 / 40f, 5, 90), corner.Place.Position);
        AssertNear(new(400, 800, 100), camera.ToScreen(corner.Place.Position));
        AssertNear(corner.Place.Position, camera.ToWorld(new(400, 800, 100)));
        // The viewport is counted within the camera's own part, so the screen's right edge is 1
        // there.
        AssertNear(new(1, 1, 0), camera.ToViewport(new(400, 800, 0)));

        camera.Place.Position = new(36, 0, -10);
        AssertNear(new(36 + 50 / 40f, 5, 90), corner.Place.Position);
        // These are screen pixels; 190 is left of 200, where the camera's part begins.
        Assert.True(corner.Box.Contains(new(399, 799), camera));
        Assert.False(corner.Box.Contains(new(190, 799), camera));
    }

    /// <summary>
    /// The screen is 2 times as wide and 8 times as high as the reference. A match of 0.5 gives the
    /// geometric mean, √(2 · 8) = 4, and not 5; Expand takes the smaller ratio and Shrink the
    /// larger.
    /// </summary>
    [Theory]
    [InlineData(ScaleMatch.WidthOrHeight, 0, 2)]
    [InlineData(ScaleMatch.WidthOrHeight, 1, 8)]
    [InlineData(ScaleMatch.WidthOrHeight, 0.5f, 4)]
    [InlineData(ScaleMatch.Expand, 0, 2)]
    [InlineData(ScaleMatch.Shrink, 0, 8)]
    public void A_scaler_makes_the_reference_size_fit_and_follows_the_screen(ScaleMatch match, float share, float scale)
    {
        var canvas = Canvas("canvas", camera: null);
        var scaler = canvas.Object.Add<CanvasScaler>();
        scaler.Mode = ScaleMode.ReferenceSize;
        scaler.ReferenceSize = new(100, 100);
        (scaler.Matching, scaler.Match) = (match, share);
        // The size changes after the scaler is set up, so the scale has to follow it.
        Stage.Display.SetSize(200, 800, fullScreen: false);
        Assert.Equal(scale, canvas.Scale, tolerance: 0.001f);
    }

    [Fact]
    public void A_scaler_may_measure_the_part_of_the_screen_that_its_camera_fills()
    {
        var camera = Camera("camera", 1);
        var canvas = Canvas("canvas", camera: null);
        var scaler = canvas.Object.Add<PartScaler>();
        (scaler.Mode, scaler.ReferenceSize) = (ScaleMode.ReferenceSize, new(Display.Width, Display.Height));
        (canvas.Mode, canvas.Camera) = (CanvasMode.Camera, camera);
        var changes = Stage.Changes;
        // A quarter of the width against the full reference width gives 0.25; the camera set next
        // fills the screen and gives 1.
        camera.Viewport = new(0, 0, 0.25f, 1);
        Assert.Equal(0.25f, canvas.Scale);
        canvas.Camera = Camera("other", 1);
        Assert.Equal(1, canvas.Scale);
        Assert.NotEqual(changes, Stage.Changes);
    }

    private sealed class PartScaler : CanvasScaler
    {
        /// <summary>
        /// While the canvas has no camera, as when the scaler is added in the test, the base's size
        /// holds.
        /// </summary>
        protected override Vector2 ViewSize => Object.Get<Canvas>()?.Camera?.PixelArea.Size ?? base.ViewSize;
    }

    private static Camera Camera(string name, float depth)
    {
        var camera = new SceneObject(name, box: false).Add<Camera>();
        camera.Depth = depth;
        return camera;
    }

    /// <summary>
    /// Without a camera the canvas becomes an overlay.
    /// </summary>
    private static Canvas Canvas(string name, Camera? camera)
    {
        var canvas = new SceneObject(name).Add<Canvas>();
        canvas.Mode = camera is null ? CanvasMode.Overlay : CanvasMode.Camera;
        canvas.Camera = camera;
        return canvas;
    }

    private string Order() => string.Join(" ", Stage.Composition.Views.ToArray().Select(view => view.Top.Name));

    private static void AssertNear(Vector3 expected, Vector3 actual) =>
        Assert.True(Vector3.Distance(expected, actual) < 0.001f, $"{actual} instead of {expected}");
}
