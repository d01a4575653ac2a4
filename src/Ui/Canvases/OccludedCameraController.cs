using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Switches the camera beside it off while dialogs hide all that it shows.</summary>
public sealed class OccludedCameraController : WidgetBase
{
    private Camera? _cam;
    private DialogStack? _dialogStack;

    /// <summary>It shows something that dialogs don't hide.</summary>
    public bool CameraEnableOverride
    {
        get;
        set
        {
            field = value;
            Evaluate();
        }
    }

    protected override void OnStarted()
    {
        _cam = Object.Get<Camera>();
        _dialogStack = ModelRoot?.Find<DialogManager>()?.DialogStack;
        _dialogStack?.IsDialogStackOpaque.Changed += OnChanged;
        Evaluate();
    }

    protected override void OnDestroyed() => _dialogStack?.IsDialogStackOpaque.Changed -= OnChanged;

    private void OnChanged(object? sender, EventArgs? e) => Evaluate();

    private void Evaluate()
    {
        if (_dialogStack is not null)
            _cam.OrNull()?.Enabled = CameraEnableOverride || !_dialogStack.IsDialogStackOpaque.Value;
    }
}
