/*
 * Listens on the game event bus for InputDisablerCameraEvent from creation to destruction and
 * gives its canvas the camera of the event. It then passes the old and the new camera to the
 * InputDisablerViewModel above, if there is one.
 */
using Brisko.Core.QLogger;
using Brisko.EventBus;
using Brisko.EventBus.Interfaces;
using Lexaloo.Common.Events;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Lets the veil be shown by the camera of the dialog that it lies behind.</summary>
public sealed class InputDisablerCameraController : WidgetBase, IEventSubscriber<InputDisablerCameraEvent>
{
    private Canvas? _canvas;
    private EventHandle<InputDisablerCameraEvent>? _cameraChanged;

    public void OnEvent(InputDisablerCameraEvent eventData)
    {
        // A top dialog with IgnoreInputBlockerStack leaves the veil where it is, and a camera that
        // is already set causes no Move.
        if (
            ModelRoot?.Find<DialogManager>()?.DialogStack.TopDialog.Value is { IgnoreInputBlockerStack: true }
            || _canvas.OrNull() is not { } canvas
            || canvas.Camera == eventData.Camera
        )
            return;
        // Read before the next line replaces it, as Move needs both.
        var before = canvas.Camera;
        canvas.Camera = eventData.Camera;
        Object.Above<InputDisablerViewModel>()?.Move(before, eventData.Camera);
    }

    protected override void OnCreated()
    {
        _canvas = Object.Get<Canvas>();
        if (_canvas is null)
            Log<InputDisablerCameraController>.Error("Missing Canvas");
        GameEventBus.Instance.Subscribe(this, ref _cameraChanged);
    }

    protected override void OnDestroyed() => GameEventBus.Instance.Unsubscribe(ref _cameraChanged);
}
