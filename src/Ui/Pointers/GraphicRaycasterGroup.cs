/*
 * Collects the raycasters that register with it and switches them together. It looks for its
 * manager above it when created and joins it when started, which may set its state at once.
 */
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>The canvases of one screen, which can be touched together or not at all.</summary>
public sealed class GraphicRaycasterGroup : Component
{
    private readonly List<CanvasRaycaster> _raycasters = [];
    private GraphicRaycasterManager? _manager;
    private bool _isEnabled = true;

    [Set]
    public RaycasterGroup RaycasterGroup { get; set; }

    public void SetAllGraphicRaycasterStates(bool state)
    {
        if (state == _isEnabled)
            return;
        _isEnabled = state;
        foreach (var raycaster in _raycasters)
            raycaster.Enabled = state;
    }

    internal void AddGraphicRaycaster(CanvasRaycaster raycaster)
    {
        // Without a manager above, nothing is collected and each raycaster keeps its own setting.
        if (_manager is null)
            return;
        _raycasters.Add(raycaster);
        // One that comes late takes on the state that the others already have.
        raycaster.Enabled = _isEnabled;
    }

    internal void RemoveGraphicRaycaster(CanvasRaycaster raycaster) => _raycasters.Remove(raycaster);

    protected override void OnCreated() => _manager = Object.Above<GraphicRaycasterManager>();

    protected override void OnStarted() => _manager?.AddGraphicRaycasterGroup(this);

    protected override void OnDestroyed() => _manager?.RemoveGraphicRaycasterGroup(this);
}
