using Brisko.ObservableFramework;
using Lexaloo.Common.Observables;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>What the caller holds of a dialog, from before it is there until after it has closed.</summary>
public sealed class DialogController(DialogManager dialogManager, DialogSpawnRequest request)
{
    /// <summary>Called once, when the dialog is there or will never be.</summary>
    public event Action<DialogSpawnStatus, SceneObject?> LoadComplete
    {
        add => request.OnComplete += value;
        remove => request.OnComplete -= value;
    }

    public event EventHandler<Observable<DialogLifecycle>.ModifiedEventArgs> DialogStateChanged
    {
        add => request.DialogState.ChangedValue += value;
        remove => request.DialogState.ChangedValue -= value;
    }

    public string DialogProtoId => request.ProtoDialog.Id;

    public DialogSpawnStatus SpawnStatus => request.Status;

    public DialogLifecycle DialogState => request.DialogState.Value;

    /// <summary>None before it is there, and after its end.</summary>
    public SceneObject? Dialog => request.DialogInstance;

    /// <summary>A link has led the player elsewhere before he had closed it.</summary>
    public bool IsLeft => request.IsLeft;

    public bool IsLoading => SpawnStatus == DialogSpawnStatus.Loading;

    public bool DidSpawn => SpawnStatus == DialogSpawnStatus.Spawned;

    public bool DidFailToSpawn => !IsLoading && !DidSpawn;

    public bool IsClosed => DialogState == DialogLifecycle.Closed;

    public bool IsShowing =>
        Dialog is not null && DialogState is > DialogLifecycle.Pending and < DialogLifecycle.Closed;

    public Task WhenLoadComplete =>
        request.LoadStatus.WhenValueIsAsync(static status => status != DialogSpawnStatus.Loading);

    /// <summary>Waits for ever for a dialog that never comes, or has gone already.</summary>
    public Task WhenActive => WhenStateIs(DialogLifecycle.Active);

    /// <summary>Waits for ever for a dialog that never comes, or has gone already.</summary>
    public Task WhenAnimatingOut => WhenStateIs(DialogLifecycle.AnimatingOut);

    public Task WhenClosed => WhenStateIs(DialogLifecycle.Closed);

    /// <summary>Whoever opens another page needn't wait for that: it comes over this one.</summary>
    public Task WhenGone => request.WhenGone;

    /// <summary>Closes the dialog, or keeps it from coming.</summary>
    public void Close()
    {
        if (IsClosed)
            return;
        if (IsLoading)
            request.SetAndNotifyCancelled();
        else if (Dialog is { } dialog)
            dialogManager.PopDialog(dialog);
    }

    private Task WhenStateIs(DialogLifecycle state) => request.DialogState.WhenValueIsAsync(value => value == state);
}
