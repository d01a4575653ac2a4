using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Shows the objects of the state, and hides those of all others.</summary>
public sealed class UIStateSwitchBinder : UIStateSwitchBinderBase
{
    protected override void Process(SceneObject go, bool active) => go.Active = active;
}
