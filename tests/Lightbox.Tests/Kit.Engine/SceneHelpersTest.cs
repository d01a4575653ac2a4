using System.Numerics;
using Lexaloo.Common.Scenes;
using Lightbox;

namespace Lexaloo.Tests.Scenes;

public class SceneHelpersTest : StageTest
{
    [Fact]
    public void A_template_is_put_in_its_parents_origin_on_its_layer()
    {
        var template = new SceneObject("Tile");
        template.Place.LocalPosition = new Vector3(3, 4, 5);
        template.Place.LocalScale = new Vector3(2);
        var eye = new SceneObject("Eye", template).Add<Camera>();
        eye.ShownLayers = 0b11;
        var board = new SceneObject("Board") { Layer = 8 };

        var tile = GameHelper.AddChild(board, template)!;

        Assert.Equal((Vector3.Zero, Vector3.One), (tile.Place.LocalPosition, tile.Place.LocalScale));
        Assert.Equal((8, 8, 0), (tile.Layer, tile.Children[0].Layer, template.Layer));
        Assert.Equal("/Board/Tile/Eye", GameHelper.TraceSource(tile.Children[0]));
        Assert.Equal(new Vector3(3, 4, 5), GameHelper.AddChild(null, template)!.Place.LocalPosition);
        Assert.Null(GameHelper.AddChild(board, null));

        GameHelper.SetLayerRecursively(tile, 5, shouldChangeCullingMask: true);
        Assert.Equal(0b100010, tile.Children[0].Get<Camera>()!.ShownLayers);
    }

    [Fact]
    public void Components_are_found_wherever_they_sleep()
    {
        var board = new SceneObject("Board") { Active = false };
        var group = board.GetOrAddComponent<Group>();

        Assert.Same(group, board.GetOrAddComponent<Group>());
        Assert.Same(group, board.GetOrAddComponent(typeof(Group)));
        Assert.Equal([group], GameHelper.FindObjectsOfTypeAll<Group>());
        Assert.Empty(GameHelper.FindObjectsOfTypeAll<Group>(new SceneObject("Rack")));
    }

    [Fact]
    public void Children_are_destroyed_from_the_last_to_the_first()
    {
        var rack = new SceneObject("Rack");
        var order = new List<string>();
        foreach (var letter in "ABC")
            new SceneObject($"{letter}", rack).Add<Farewell>().Said += order.Add;

        rack.DestroyAllChildren();

        Assert.Equal(["C", "B", "A"], order);
        Assert.Empty(rack.Children);
    }

    private sealed class Farewell : Component
    {
        public event Action<string>? Said;

        protected override void OnDestroyed() => Said?.Invoke(Name);
    }

    [Fact]
    public void Actions_wait_for_their_time()
    {
        var component = new SceneObject("Clock").Add<Group>();
        var done = new List<string>();

        Assert.Null(component.InvokeDelayed(() => done.Add("at once"), 0));
        var stopped = component.InvokeDelayed(() => done.Add("never"), 0.5f);
        component.InvokeDelayed(() => done.Add("later"), 0.5f);
        component.InvokeAtEndOfFrame(() => done.Add("after this frame"));
        component.StopRoutine(stopped);
        Assert.Equal(["at once"], done);

        Frame();
        Assert.Equal(["at once", "after this frame"], done);
        Frame(28);
        Assert.Equal(2, done.Count);
        Frame(2);
        Assert.Equal(["at once", "after this frame", "later"], done);
    }

    [Fact]
    public void A_box_takes_over_the_place_of_another_one()
    {
        var source = new SceneObject("Source").Box!;
        (source.AnchorMin, source.AnchorMax, source.Pivot) = (new(0, 0.5f), new(1, 0.5f), new(0, 1));
        (source.SizeDelta, source.AnchoredPosition) = (new(-20, 50), new(10, -5));
        source.LocalEuler = new Vector3(0, 0, 90);
        var target = new SceneObject("Target").Box!;

        RectTransformUtils.CopyRectTransform(source, target);
        RectTransformUtils.CopyRectTransform(null, target);

        Assert.Equal((source.OffsetMin, source.OffsetMax), (target.OffsetMin, target.OffsetMax));
        Assert.Equal((source.Pivot, source.LocalRotation), (target.Pivot, target.LocalRotation));

        var plain = new SceneObject("Plain", box: false).Place;
        GameHelper.MatchLocal(plain, source);
        Assert.Equal(new Vector3(10, -5, 0), plain.LocalPosition);
        GameHelper.MatchLocal(target, new SceneObject("Other", box: false).Place);
        Assert.Equal((Vector2.Zero, Quaternion.Identity), (target.AnchoredPosition, target.LocalRotation));
    }

    [Fact]
    public void Places_on_the_screen_are_places_on_a_canvas()
    {
        var canvas = new SceneObject("Canvas").Add<Canvas>();
        canvas.Scale = 2;
        var size = new Vector2(Display.Width, Display.Height);
        var button = new SceneObject("Button", canvas.Object).Box!;
        button.SizeDelta = new Vector2(40, 20);

        Assert.Equal(Vector2.Zero, CanvasUtils.ScreenToCanvasPosition(canvas, size / 2));
        Assert.Equal(-size / 4, CanvasUtils.ScreenToCanvasPosition(canvas, Vector2.Zero));
        Assert.Equal(
            new Area(size.X / 2 - 40, size.Y / 2 - 20, 80, 40),
            RectTransformUtils.GetScreenPositionFromRect(button, camera: null)
        );
        Assert.Equal(new Area(size.X / 2 - 40, size.Y / 2 - 20, 80, 40), RectTransformUtils.GetWorldSpaceRect(button));
    }
}
