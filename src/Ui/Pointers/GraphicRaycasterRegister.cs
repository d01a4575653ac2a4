/*
 * Finds its raycaster and the group above when created, adds the one to the other when started and
 * takes it out when destroyed; if either is missing, nothing is registered.
 */
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Puts the canvas on its object into the group above.</summary>
public sealed class GraphicRaycasterRegister : Component
{
    private GraphicRaycasterGroup? _group;

    [Set]
    public CanvasRaycaster? GraphicRaycaster { get; set; }

    protected override void OnCreated()
    {
        // A raycaster set by the template wins over the one on the object.
        GraphicRaycaster ??= Object.Get<CanvasRaycaster>();
        _group = Object.Above<GraphicRaycasterGroup>();
    }

    protected override void OnStarted()
    {
        if (GraphicRaycaster is { } raycaster)
            _group?.AddGraphicRaycaster(raycaster);
    }

    protected override void OnDestroyed()
    {
        if (GraphicRaycaster is { } raycaster)
            _group?.RemoveGraphicRaycaster(raycaster);
    }
}
