using System.Numerics;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Makes each cell as high as the state that its entry gives it.</summary>
public sealed class StateBasedElementHeightProvider : Component, IScrollPoolElementSizeProvider
{
    [Set]
    public List<HeightConfiguration> Configurations { get; set; } = [];

    /// <summary>Of all other states.</summary>
    [Set]
    public float DefaultHeight { get; set; }

    public Vector2 GetExpectedSize(ScrollPoolDriver scrollPoolDriver, Vector2 expectedSize, int index)
    {
        var state = Object.Get<IDataStateProvider>()?.GetInitialState(scrollPoolDriver.GetCellEntry(index));
        return expectedSize with { Y = Configurations.Find(one => one.Type == state)?.Height ?? DefaultHeight };
    }
}
