using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Lets the layout group on its object decide its size, whatever else there says one.</summary>
public sealed class PreferLayoutGroup : LayoutComponent, IMeasured
{
    int IMeasured.Priority => 100;

    public Measure Measure(int axis) => Object.Get<LinearGroup>()?.Measure(axis) ?? default;
}
