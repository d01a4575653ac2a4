using Brisko.EventBus.Interfaces;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>The camera before which the veil behind a dialog belongs; none when nothing is blocked.</summary>
public sealed class InputDisablerCameraEvent(Camera? camera) : IEvent
{
    public Camera? Camera => camera;
}
