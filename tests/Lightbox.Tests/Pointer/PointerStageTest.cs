using System.Numerics;
using Lightbox;

namespace Lexaloo.Tests.Scenes;

/// <summary>A list of 100 by 100 pixels in the lower left corner of the screen, with a button in its lower left quarter.</summary>
public abstract class PointerStageTest : StageTest
{
    protected PointerStageTest()
    {
        Handler.Told.Clear();
        Screen = new SceneObject("screen");
        Screen.Add<Canvas>();
        Screen.Add<CanvasRaycaster>();
        List = Place("list", Screen, new(0, 0, 100, 100));
        Button = Place("button", List, new(0, 0, 50, 50));
        Frame();
    }

    protected SceneObject Screen { get; }

    protected SceneObject List { get; }

    protected SceneObject Button { get; }

    protected static SceneObject Place(string name, SceneObject parent, Area area)
    {
        var item = new SceneObject(name, parent);
        item.Box!.AnchorMin = item.Box.AnchorMax = item.Box.Pivot = Vector2.Zero;
        (item.Box.AnchoredPosition, item.Box.SizeDelta) = (area.Corner, area.Size);
        item.Add<Picture>();
        return item;
    }

    protected void Press(float x, float y, int finger = 0) =>
        Stage.Pointers.Add(new(PointerAction.Press, new(x, y), finger));

    protected void Move(float x, float y, int finger = 0) =>
        Stage.Pointers.Add(new(PointerAction.Move, new(x, y), finger));

    protected void Release(float x, float y, int finger = 0) =>
        Stage.Pointers.Add(new(PointerAction.Release, new(x, y), finger));

    protected void Tap(float x, float y)
    {
        Press(x, y);
        Release(x, y);
        Frame();
    }

    protected static string Told()
    {
        var told = string.Join(" ", Handler.Told);
        Handler.Told.Clear();
        return told;
    }
}
