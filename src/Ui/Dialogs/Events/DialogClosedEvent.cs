using Brisko.EventBus.Interfaces;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>A dialog begins to close.</summary>
public sealed class DialogClosedEvent(SceneObject dialog) : IEvent
{
    public SceneObject Dialog => dialog;
}
