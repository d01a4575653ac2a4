using System.Numerics;
using System.Text;

namespace Lightbox;

/// <summary>What a stage shows, as text: one line for each visible thing, from the lowest to the topmost.</summary>
internal sealed class StageDescription
{
    private readonly Stage _stage;
    private readonly StringBuilder _text = new();
    private readonly Area _screen;
    private readonly bool _hasTouches;
    private Camera? _camera;

    private StageDescription(Stage stage, bool hasTouches)
    {
        _stage = stage;
        _hasTouches = hasTouches;
        _screen = new(0, 0, stage.Display.Width, stage.Display.Height);
    }

    /// <param name="hasTouches">Says also what can be touched, which takes a while to find out.</param>
    public static string Of(Stage stage, bool hasTouches = true)
    {
        var description = new StageDescription(stage, hasTouches);
        foreach (ref readonly var view in stage.Composition.Views)
        {
            description._camera = view.Camera;
            description.Add(view.Top, view.ToScreen, description._screen);
        }
        return description._text.ToString();
    }

    private void Add(SceneObject item, in Matrix4x4 toScreen, Area visible)
    {
        var area = item.Box is { } box ? ScreenArea(box.Area, toScreen) : default;
        if (item.Get<Group>() is { Enabled: true, Alpha: 0 })
            return;
        if (item.Get<Clip2D>() is { Enabled: true })
            visible = visible.Within(area);
        if (item.IsShownBy(_camera) && area.Overlaps(visible) && ContentOf(item) is { Length: > 0 } content)
            _text.Append($"{item.Path}  {area.X:0},{area.Y:0} {area.Width:0}x{area.Height:0}  {content}\n");
        foreach (var child in item.Children)
        {
            if (child.GoesWithParent)
                Add(child, child.Place.Local * toScreen, visible);
        }
    }

    private string ContentOf(SceneObject item)
    {
        var words = new List<string>();
        foreach (var component in item.Components)
        {
            if (!component.Enabled)
                continue;
            if (component is TextGraphic text)
                words.Add(text.IsCut ? $"\"{text.Text}\" {TextGraphic.CutMark}" : $"\"{text.Text}\"");
            else if (component is Picture picture)
                words.Add(picture.Sprite?.Name ?? picture.Color.ToString());
            else if (component is Graphic)
                words.Add(component.GetType().Name);
            if (component is IDescribed described)
                words.Add(described.Describe());
        }
        if (_hasTouches && (item.Get<IPointerClick>() is not null || item.Get<IPointerDown>() is not null))
            words.Add(
                StageTouch.WhatCovers(_stage, item) is { } cover ? $"[can't be touched: {cover}]" : "[touchable]"
            );
        return string.Join(' ', words);
    }

    private static Area ScreenArea(Area area, in Matrix4x4 toScreen)
    {
        var a = Vector3.Transform(new(area.Corner, 0), toScreen);
        var b = Vector3.Transform(new(area.Right, area.Top, 0), toScreen);
        var (min, max) = (Vector3.Min(a, b), Vector3.Max(a, b));
        return new(min.X, min.Y, max.X - min.X, max.Y - min.Y);
    }
}
