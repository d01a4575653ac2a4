using Brisko.Core.QLogger;
using Lexaloo.Common.Scenes;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Lets the buttons, controls and groups of the state react, and no others.</summary>
public sealed class UIInteractableSwitchBinder : UIStateSwitchBinderBase
{
    protected override void Process(SceneObject go, bool active)
    {
        if (go.Get<BasicButtonBase>() is { } button)
            button.SetInteractableState(active, forceUpdate: true);
        else if (go.Get<Control>() is { } control && control.Interactable != active)
            control.Interactable = active;
        else if (go.Get<Group>() is { } group)
            group.Interactable = active;
        else if (go.Get<Control>() is null)
            Log<UIInteractableSwitchBinder>.Warn(
                "No interactable components found on target object {0} for binder on {1}",
                GameHelper.TraceSource(go),
                TraceSource
            );
    }
}
