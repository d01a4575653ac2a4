using Brisko.EventBus.Interfaces;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>A dialog was put on the stack.</summary>
public sealed class DialogShownEvent(SceneObject dialog) : IEvent
{
    public SceneObject Dialog => dialog;
}
