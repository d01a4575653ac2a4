using Lightbox;

namespace Lexaloo.Tests.Scenes;

/// <summary>Dialogs before cameras of their own, which stand apart in the world and lie over each other on the screen.</summary>
public class DialogStackTest : StageTest
{
    [Fact]
    public void The_one_on_top_closes_in_its_own_callback_and_leaves_the_next_in_reach()
    {
        var lower = Open(1);
        var upper = Open(2);
        Frame();

        Tap();
        Assert.False(upper.IsAlive());
        Assert.True(lower.IsAlive());

        var covering = Open(3);
        covering.Find("Camera")!.Get<Camera>()!.Enabled = false;
        Frame(31);
        Tap();
        Assert.False(lower.IsAlive());
        Assert.True(covering.IsAlive());
        Assert.Equal("Dialog3", Assert.Single(Stage.Roots).Name);
    }

    [Fact]
    public void A_world_position_reaches_another_dialog_by_way_of_the_screen()
    {
        var from = Open(1).Find("Close")!;
        var to = Open(2).Find("Close")!;
        var (fromCamera, toCamera) = (from.Above<Canvas>()!.Camera!, to.Above<Canvas>()!.Camera!);

        Assert.Equal(18, to.Place.Position.X - from.Place.Position.X, tolerance: 0.001f);
        var there = toCamera.ToWorld(fromCamera.ToScreen(from.Place.Position));
        Assert.Equal(to.Place.Position.X, there.X, tolerance: 0.001f);
    }

    private static SceneObject Open(int number)
    {
        var dialog = new SceneObject($"Dialog{number}", box: false);
        dialog.Place.LocalPosition = new(18 * number, 0, 0);
        var camera = new SceneObject("Camera", dialog, box: false).Add<Camera>();
        camera.Depth = number;
        var canvas = new SceneObject("Canvas", dialog).Add<Canvas>();
        (canvas.Mode, canvas.Camera) = (CanvasMode.Camera, camera);
        canvas.Object.Add<CanvasRaycaster>();
        var close = new SceneObject("Close", canvas.Object);
        close.Add<Picture>();
        close.Add<Button>().Clicked.Raised += dialog.Destroy;
        return dialog;
    }

    private void Tap()
    {
        var middle = new System.Numerics.Vector2(Display.Width, Display.Height) / 2;
        Stage.Pointers.Add(new(PointerAction.Press, middle));
        Stage.Pointers.Add(new(PointerAction.Release, middle));
        Frame();
    }
}
