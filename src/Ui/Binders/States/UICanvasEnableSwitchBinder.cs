using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Draws the canvases of the state, and lets them be touched.</summary>
public sealed class UICanvasEnableSwitchBinder : UIComponentSwitchBinderBase<Canvas>
{
    protected override void Process(Canvas? component, bool stateMatch)
    {
        if (component is null)
            return;
        component.Enabled = stateMatch;
        if (component.Object.Get<CanvasRaycaster>() is not { } raycaster)
            return;
        raycaster.Enabled = stateMatch;
        if (component.Object.Get<Group>() is { } group)
            group.Interactable = group.BlocksTouches = stateMatch;
    }
}
