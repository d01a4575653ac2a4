/*
 * Carries the view model's camera and sorting settings over to one canvas. Each read passes the
 * canvas's present value as its default, so a setting for which no value is found stays as it was.
 */
using Lightbox;

namespace Lexaloo.Ui;

public sealed class UICanvasBinder : UIBinderBase
{
    [Set, RequireField]
    public Canvas? CanvasTarget { get; set; }

    [Set, BindableProperty]
    public string CameraRenderMode { get; set; } = "";

    [Set, BindableProperty]
    public string CameraBinder { get; set; } = "";

    [Set, BindableProperty]
    public string UseOverrideSorting { get; set; } = "";

    [Set, BindableProperty]
    public string OverrideSortingLayerId { get; set; } = "";

    [Set, BindableProperty]
    public string OverrideSortingOrder { get; set; } = "";

    protected override void OnBind()
    {
        // The canvas has to be set by hand: none is looked for on the object, and without one the
        // bind does nothing.
        if (CanvasTarget.OrNull() is not { } canvas)
            return;
        canvas.Mode = GetPropertyValueOrDefault(CameraRenderMode, canvas.Mode);
        canvas.Camera = GetPropertyValueOrDefault(CameraBinder, canvas.Camera);
        canvas.OwnSorting = GetPropertyValueOrDefault(UseOverrideSorting, canvas.OwnSorting);
        canvas.SortingLayerId = GetPropertyValueOrDefault(OverrideSortingLayerId, canvas.SortingLayerId);
        canvas.SortingOrder = GetPropertyValueOrDefault(OverrideSortingOrder, canvas.SortingOrder);
    }
}
