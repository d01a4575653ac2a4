using System.Numerics;
using Brisko.ObservableFramework;
using Lexaloo.Common.Events;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Lays the dialogs' cameras over each other and switches those off that nobody can see.</summary>
public sealed partial class DialogStack
{
    private const float TopDialogCameraDepth = 51;
    private const float CameraDepthDeltaPerDialog = -0.1f;

    /// <summary>Of what belongs to a screen.</summary>
    private const float TopPartCameraDepth = 31;

    /// <summary>Above the screens with all that belongs to them, below the dialogs.</summary>
    public const float AboveScreensCameraDepth = 40;

    /// <summary>What a dialog has outside of canvases must not show in another one's camera.</summary>
    private static readonly Vector3 EachDialogOffset = new(18, 0, 0);

    private readonly Observable<bool> _isAnyDialogModal = new(false);
    private readonly Observable<bool> _isDialogStackOpaque = new(false);
    private readonly Observable<DialogBase?> _topOpenBlockingDialog = new(null);
    private readonly Observable<DialogBase?> _topOpenBlockingSecondary = new(null);

    private bool _isVeilHidden;

    public IReadOnlyObservable<bool> IsAnyDialogModal => _isAnyDialogModal;

    /// <summary>Nothing below the dialogs can be seen.</summary>
    public IReadOnlyObservable<bool> IsDialogStackOpaque => _isDialogStackOpaque;

    /// <summary>The topmost open one on the main screen that keeps touches from what lies below.</summary>
    public IReadOnlyObservable<DialogBase?> TopOpenBlockingDialog => _topOpenBlockingDialog;

    /// <summary>The same beside the main screen.</summary>
    public IReadOnlyObservable<DialogBase?> TopOpenBlockingSecondary => _topOpenBlockingSecondary;

    public bool IsAnyScrimVisible { get; private set; }

    /// <summary>Nothing can be seen through the veil behind the top dialog.</summary>
    public bool IsScrimOpaque
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            UpdateDialogCameras();
        }
    }

    /// <summary>It lies below a dialog that keeps touches and keys to itself.</summary>
    public bool IsCovered(SceneObject item) =>
        _topOpenBlockingDialog.Value?.Cameras.FirstOrDefault() is { } above
        && item.Above<Canvas>()?.Root.Camera is { } camera
        && camera.Depth < above.Depth;

    private void UpdateDialogCameras()
    {
        CheckForAnyDialogModal();
        UpdateBlocking();
        var (showsFullSized, showsSidePanels) = (true, true);
        var depth = TopDialogCameraDepth;
        var offset = EachDialogOffset * AllDialogs.Count;
        foreach (var dialog in AllDialogs)
        {
            if (dialog.IsEmbedded)
                depth = Math.Min(depth, TopPartCameraDepth);
            foreach (var camera in dialog.Cameras)
            {
                camera.Depth = depth;
                camera.Enabled = dialog.IsSidePanel ? showsSidePanels : showsFullSized;
                camera.Place.LocalPosition = offset;
            }
            depth += CameraDepthDeltaPerDialog;
            offset -= EachDialogOffset;
            showsFullSized &= !IsScrimOpaque || dialog != _topOpenBlockingDialog.Value;
            if (!dialog.IsStable || dialog.CanSeeThrough)
                continue;
            showsSidePanels = false;
            showsFullSized &= dialog.IsSidePanel;
        }
        _isDialogStackOpaque.Value = !showsFullSized;
        performanceManager?.MarkTopDialogsShowing(
            AllDialogs.FirstOrDefault(static dialog => !dialog.IsSecondary)?.TemplateData?.Id,
            AllDialogs.FirstOrDefault(static dialog => dialog.IsSecondary)?.TemplateData?.Id
        );
        performanceManager?.MarkDialogStackStability(_isStable.Value);
    }

    private void UpdateBlocking()
    {
        var blocking = AllDialogs.ToLookup(static dialog => dialog.IsSecondary, static dialog => dialog);
        var main = blocking[false].Where(static dialog => dialog.DoesInputBlocking()).ToArray();
        var secondary = blocking[true].Where(static dialog => dialog.DoesInputBlocking()).ToArray();
        // The veil lies behind the dialog that will remain, and fades with the last one. What a page hides needs none before it.
        var shown = main.TakeWhile(dialog => !Hides(dialog)).Where(static dialog => !dialog.IsPage).ToArray();
        var veiled = shown.FirstOrDefault(IsStaying) ?? shown.FirstOrDefault();
        // Once hidden, it doesn't come out again before the page: it goes out behind that, with the dialog that it lies behind.
        _isVeilHidden = veiled is null && (_isVeilHidden || Array.Exists(main, static dialog => !dialog.IsPage));
        if (_isVeilHidden)
            veiled = Array.Find(main, static dialog => !dialog.IsPage) ?? Array.Find(main, Hides);
        var veilCamera = veiled?.Cameras.FirstOrDefault();

        IsAnyScrimVisible = veilCamera is not null || secondary.Length > 0;
        GameEventBus.Instance.Dispatch(new InputDisablerCameraEvent(veilCamera));
        _topOpenBlockingDialog.Value = main.FirstOrDefault(IsStaying);
        _topOpenBlockingSecondary.Value = secondary.FirstOrDefault(IsStaying);
    }

    private bool Hides(DialogBase dialog) => dialog.IsPage && (IsStaying(dialog) || dialog.IsStable);

    private bool IsStaying(DialogBase dialog) => !_leaving.Contains(dialog);
}
