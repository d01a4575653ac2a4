using Brisko.Core.QLogger;
using Brisko.ObservableFramework;
using Lexaloo.App;
using Lexaloo.Common.CrashReports;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>The wish to open a dialog, and what becomes of it. It ends once: spawned, failed or cancelled.</summary>
/// <param name="subProtoId">Tells in crash reports which of several contents a dialog had.</param>
public sealed class DialogSpawnRequest(ProtoDialog protoDialog, Handle<SceneObject> handle, string? subProtoId = null)
{
    private readonly Observable<DialogSpawnStatus> _status = new(DialogSpawnStatus.Loading);
    private readonly TaskCompletionSource _gone = new();

    /// <summary>Called once, at the end.</summary>
    public event Action<DialogSpawnStatus, SceneObject?>? OnComplete;

    public ProtoDialog ProtoDialog { get; } = protoDialog;

    public Handle<SceneObject> Handle { get; } = handle;

    public string Identifier { get; } =
        string.IsNullOrEmpty(subProtoId) ? protoDialog.Id : $"{protoDialog.Id}({subProtoId})";

    public SceneObject? TargetDialogRoot { get; init; }

    /// <summary>Its template must have such a component.</summary>
    public Type? NeededComponent { get; init; }

    public bool IsEmbedded { get; init; }

    public bool BypassShowAnimation { get; init; }

    /// <summary>What a standard dialog will say.</summary>
    public StandardDialogData? Message { get; init; }

    /// <summary>What it comes of.</summary>
    internal Deed? Deed { get; } = Deed.Current;

    /// <summary>It is no part of a screen, and no way leads to it.</summary>
    internal bool MayWait { get; init; }

    public IReadOnlyObservable<DialogSpawnStatus> LoadStatus => _status;

    public DialogSpawnStatus Status => _status.Value;

    /// <summary>A link has led the player elsewhere before he had closed it.</summary>
    internal bool IsLeft { get; set; }

    /// <summary>The stack moves it on.</summary>
    public Observable<DialogLifecycle> DialogState { get; } = new(DialogLifecycle.Pending);

    /// <summary>Nothing of it can be seen any more. A page may have closed before.</summary>
    public Task WhenGone => _gone.Task;

    public SceneObject? DialogInstance
    {
        get => field.OrNull();
        private set;
    }

    internal void LeaveBreadcrumbs()
    {
        _status.ChangedValue += (_, change) => Leave(change.OldValue, change.NewValue);
        DialogState.ChangedValue += (_, change) => Leave(change.OldValue, change.NewValue);
    }

    internal void SetAndNotifyCancelled()
    {
        if (MayBecome("cancel"))
            End(DialogSpawnStatus.Cancelled);
    }

    internal void NotifyFailed(Exception? error)
    {
        if (!MayBecome("fail"))
            return;
        Log<DialogManager>.Error(error, "Dialog request for {0} failed to instantiate", ProtoDialog.Id);
        End(DialogSpawnStatus.Failed);
    }

    /// <summary>Pictures and fonts go with the template.</summary>
    internal void NotifyGone()
    {
        Handle.Release();
        _gone.TrySetResult();
    }

    /// <returns>False when nobody can use this object.</returns>
    internal bool NotifyComplete(SceneObject dialog)
    {
        if (!MayBecome("complete"))
            return false;
        if (NeededComponent is not null && dialog.Get(NeededComponent) is null)
        {
            NotifyFailed(
                new InvalidOperationException(
                    $"Dialog {ProtoDialog.Id} did not contain component of type {NeededComponent.Name}"
                )
            );
            return false;
        }
        DialogInstance = dialog;
        _status.Value = DialogSpawnStatus.Spawned;
        TellEnd();
        return true;
    }

    private bool MayBecome(string what)
    {
        if (Status == DialogSpawnStatus.Loading)
            return true;
        Log<DialogManager>.Warn(
            "Cannot {0} dialog {1} because it is already in state {2}",
            what,
            ProtoDialog.Id,
            Status
        );
        return false;
    }

    private void End(DialogSpawnStatus status)
    {
        _status.Value = status;
        DialogState.Value = DialogLifecycle.Closed;
        _gone.TrySetResult();
        TellEnd();
    }

    private void TellEnd()
    {
        var listeners = OnComplete;
        OnComplete = null;
        listeners?.Invoke(Status, DialogInstance);
    }

    private void Leave(object from, object to) =>
        CrashReporter.LeaveBreadcrumb(
            "Dialog State Changed",
            new Dictionary<string, object?>
            {
                ["spawnId"] = Identifier,
                ["from"] = from.ToString(),
                ["to"] = to.ToString(),
            }
        );
}
