using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Lifts its object above the veil of a hint, as long as this component is there.</summary>
public sealed class ComponentHighlight : Component
{
    private const int SortingOrder = 5;

    private readonly List<StageItem> _added = [];
    private Canvas? _canvas;
    private Handle<SceneObject> _ring;
    private (bool OwnSorting, string Layer, int Order) _before;

    /// <param name="layer">The sorting layer, as in "Tooltip".</param>
    /// <param name="enableRaycasting">Lets the object be tapped; else taps go to the veil.</param>
    public void CreateHighlight(string layer = "Tooltip", bool enableRaycasting = true)
    {
        if (_canvas is not null)
            return;
        _canvas = Object.Get<Canvas>() ?? Added<Canvas>();
        _before = (_canvas.OwnSorting, _canvas.SortingLayer, _canvas.SortingOrder);
        (_canvas.OwnSorting, _canvas.SortingLayer, _canvas.SortingOrder) = (true, layer, SortingOrder);
        if (enableRaycasting && Object.Get<CanvasRaycaster>() is null)
            Added<CanvasRaycaster>();
        _ring = Content.Load<SceneObject>("ui/HighlightRing");
        _added.Add(_ring.WaitInPlace()!.Clone(Object));
    }

    protected override void OnDestroyed()
    {
        if (_canvas.OrNull() is { } canvas)
            (canvas.OwnSorting, canvas.SortingLayer, canvas.SortingOrder) = _before;
        foreach (var item in _added)
            item.OrNull()?.Destroy();
        _ring.Release();
    }

    private T Added<T>()
        where T : Component, new()
    {
        var component = Object.Add<T>();
        _added.Add(component);
        return component;
    }
}
