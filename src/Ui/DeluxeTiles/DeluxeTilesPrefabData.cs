using Lightbox;

namespace Lexaloo.Ui;

/// <summary>The parts of a moving tile: flat layers, and what else shows while it is in a state.</summary>
public sealed class DeluxeTilesPrefabData : Component
{
    [Set, RequireField]
    public SceneObject? IdleVfx { get; set; }

    [Set, RequireField]
    public SceneObject? DragVfx { get; set; }

    [Set, RequireField]
    public SceneObject? DropVfx { get; set; }

    [Set, RequireField]
    public SceneObject? MeldVfx { get; set; }

    /// <summary>Its children are the layers, the lowest first. It carries the animator.</summary>
    [Set, RequireField]
    public SceneObject? Model3DContainer { get; set; }

    /// <summary>From one layer to the next. They shift against each other when the tile turns.</summary>
    [Set]
    public float LayerDistance { get; set; } = 3;

    protected override void OnCreated()
    {
        foreach (var (index, layer) in Model3DContainer!.Children.Index())
            layer.Place.LocalPosition = layer.Place.LocalPosition with { Z = index * LayerDistance };
    }
}
