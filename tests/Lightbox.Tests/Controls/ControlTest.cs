/*
 * Puts a screen on the stage and gives derived tests controls to fill it and a finger and keys to
 * work them. Press, Move and Release with places only queue pointer events, so a test has to call
 * Frame before it looks at the result, while Tap, Type and the Press that takes a key run a frame
 * themselves.
 */
using System.Numerics;
using Lightbox;

namespace Lexaloo.Tests.Controls;

/// <summary>A screen whose objects, 100 units square, stand side by side from its lower left corner on.</summary>
public abstract class ControlTest : StageTest
{
    private readonly SceneObject _screen;

    protected ControlTest()
    {
        _screen = new SceneObject("screen");
        _screen.Add<Canvas>();
        _screen.Add<CanvasRaycaster>();
    }

    protected List<string> Log { get; } = [];

    protected T Show<T>(string name = "control")
        where T : Component, new()
    {
        var item = new SceneObject(name, _screen);
        item.Box!.AnchorMin = item.Box.AnchorMax = item.Box.Pivot = Vector2.Zero;
        // The new object is already among the children, so the first stands at 0 and the second at
        // 100.
        item.Box.AnchoredPosition = new((_screen.Children.Count - 1) * 100, 0);
        item.Add<Picture>();
        return item.Add<T>();
    }

    protected void Press(float x, float y = 50) => Stage.Pointers.Add(new(PointerAction.Press, new(x, y)));

    protected void Move(float x, float y = 50) => Stage.Pointers.Add(new(PointerAction.Move, new(x, y)));

    protected void Release(float x, float y = 50) => Stage.Pointers.Add(new(PointerAction.Release, new(x, y)));

    protected void Tap(float x, float y = 50)
    {
        Press(x, y);
        Release(x, y);
        Frame();
    }

    protected void Type(string text)
    {
        Stage.Keys.Type(text);
        Frame();
    }

    protected void Press(Key key, bool shift = false, bool command = false)
    {
        Stage.Keys.Press(new(key, shift, command));
        Stage.Keys.Release(key);
        Frame();
    }
}
