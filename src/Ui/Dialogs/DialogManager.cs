using Brisko.Core.QLogger;
using Brisko.ObservableFramework;
using Brisko.ProtoDB;
using Lexaloo.App;
using Lexaloo.Common.Observables;
using Lexaloo.Common.Scenes;
using Lexaloo.Common.Tasks;
using Lexaloo.Game;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>
/// Opens every dialog: by the class of its view model, or by the id of its row. Templates load side by side; the dialogs
/// appear one after the other, in the order in which they were asked for.
/// </summary>
public sealed partial class DialogManager : PersistentInjectableBase
{
    private readonly IProtoDatabase _protoDatabase;
    private readonly ObservableList<DialogSpawnRequest> _pending = [];
    private readonly Observable<bool> _isAnyPending = new(false);
    private readonly Observable<bool> _isShowingOverlayDialog = new(false);
    private readonly Func<LoginManager?> _login;
    private readonly Func<INavigationManager?> _navigation;
    private bool _isProcessing;
    private bool _isOver;

    public DialogManager(
        IProtoDatabase protoDatabase,
        PerformanceManager? performanceManager,
        DeepLinkManager deepLinkManager,
        IBackButtonManager backButtonManager,
        PlayerPatience patience,
        Func<LoginManager?> login,
        Func<INavigationManager?> navigation
    )
    {
        _protoDatabase = protoDatabase;
        (_login, _navigation) = (login, navigation);
        _pending.Changed += (_, _) => _isAnyPending.Value = _pending.Count > 0;
        DialogStack = new DialogStack(performanceManager, WhenNextIsThere);
        DialogStack.AllDialogs.Changed += (_, _) =>
            _isShowingOverlayDialog.Value = DialogStack.AllDialogs.Any(static dialog => dialog.IsOverlay);
        DialogStack.AllDialogs.Changed += (_, _) => LookForPutOff();
        IsLedOn.Changed += (_, _) => LookForPutOff();
        backButtonManager.BackButtonStack.DialogHandler = DialogStack;
        deepLinkManager.RegisterDeepLinkHandler(DeepLinkHandler.DialogManager, this);
        deepLinkManager.RegisterDeepLinkHelper(this);
        deepLinkManager.BeginDeed = static () => Deed.BeginOrContinue();
        Waits = new PlayerWaits(this, patience);
        Deed.Whereabouts = () => Here;
        Init();
    }

    public DialogStack DialogStack { get; }

    public PlayerWaits Waits { get; }

    /// <summary>One lies over the screen, and is no part of it.</summary>
    public IReadOnlyObservable<bool> IsShowingOverlayDialog => _isShowingOverlayDialog;

    /// <summary>Nothing lies over the screen, and the player isn't on his way to another, where he would lose what comes.</summary>
    public async Task WhenNothingIsOpen()
    {
        do
        {
            await _isShowingOverlayDialog.WhenValueIsFalseAsync();
            if (_navigation() is { } navigation)
                await navigation.IsNavigating.WhenValueIsFalseAsync();
        } while (_isShowingOverlayDialog.Value);
    }

    /// <summary>The player waits for no answer, and is where his tap has led him.</summary>
    public async Task WhenArrived()
    {
        await Waits.WhenNone;
        await WhenNoneLoads();
        await DialogStack.IsStable.WhenValueIsTrueAsync();
    }

    /// <summary>Something is about to pass over what stands beside the screen, which stays as it is until then.</summary>
    public Observable<bool> IsPaneKept { get; } = new(false);

    public bool HasDialogs => DialogStack.AllDialogs.Count > 0;

    public bool AreDialogsPending => _isAnyPending.Value;

    public bool IsDialogOpening =>
        DialogStack.AllDialogs.Any(static dialog => dialog.DialogState.Value <= DialogLifecycle.AnimatingIn);

    /// <summary>
    /// A link leads to something that isn't asked for yet. The page that he leaves for it stays in sight until then.
    /// </summary>
    internal Observable<bool> IsLedOn { get; } = new(false);

    private Task WhenNoneIsPending => _isAnyPending.WhenValueIsFalseAsync();

    /// <summary>Whatever the player who logs out had begun would open over the title screen, and at the game's end nowhere.</summary>
    internal bool IsPlayerLeaving => _isOver || _login() is { IsInLogoutFlow.Value: true };

    /// <summary>He can go on without an answer. Whoever logs in or out can't.</summary>
    internal bool IsPlayerIn =>
        !IsPlayerLeaving && _login() is { CurrentState.Value: LoginState.LoggedIn or LoginState.LoggedInToFacebook };

    /// <summary>He reads already why he can't go on.</summary>
    private bool IsLockedOut => _login() is { CurrentState.Value: LoginState.Locked };

    /// <summary>Opens the dialog with that view model, which gets the data.</summary>
    /// <returns>None when the dialog must not show.</returns>
    public DialogController? SpawnDialogWithData<T>(params object?[] data)
        where T : ViewModelBase => SpawnDialogWithData<T>(parent: null, data);

    public DialogController? SpawnDialogWithData<T>(ViewModelBase? parent, object?[] data)
        where T : ViewModelBase => SpawnDialog<T>(result => result.Dialog?.Initialize(parent, data), data: data);

    public DialogController? SpawnEmbeddedDialogWithData<T>(params object?[] data)
        where T : ViewModelBase =>
        SpawnDialog<T>(result => result.Dialog?.Initialize(null, data), isEmbedded: true, data: data);

    /// <param name="callback">Is called once, also when there will be no dialog.</param>
    /// <param name="data">Only tells the dialog from others of its kind; the callback initialises it.</param>
    public DialogController? SpawnDialog<T>(
        Action<DialogSpawnResult<T>> callback,
        bool isEmbedded = false,
        bool bypassShowAnimation = false,
        object?[]? data = null
    )
        where T : ViewModelBase
    {
        var row = GetDialogProtoData<T>();
        var message = data is [StandardDialogData standard, ..] ? standard : null;
        // Two taps on one button are one wish, but messages that say different things are two.
        var comesAlready = message is null
            ? Deed.Current is not { IsLate: true }
                && _pending is [{ Status: DialogSpawnStatus.Loading } next, ..]
                && next.ProtoDialog.TypeName == typeof(T).Name
            : _pending.Any(one => one.Status == DialogSpawnStatus.Loading && message.SaysTheSameAs(one.Message));
        if (row is null || comesAlready || !MayOpen(row))
        {
            Log<DialogManager>.Warn(
                $"Rejecting spawn of {typeof(T).Name}{(comesAlready ? ", which comes already" : "")}"
            );
            callback(new(DialogSpawnStatus.Failed, null));
            return null;
        }
        return Enqueue(
            new(row, LoadTemplate(row), GetSubProtoIdFromDialogData(data))
            {
                TargetDialogRoot = GetRootFromSpawnLocation(row.SpawnLocation),
                NeededComponent = typeof(T),
                IsEmbedded = isEmbedded,
                BypassShowAnimation = bypassShowAnimation,
                Message = message,
                MayWait = !isEmbedded && row.SpawnLocation == DialogSpawnLocation.UIRoot,
            },
            (status, dialog) => callback(new(status, dialog?.Get<T>()))
        );
    }

    public DialogController? SpawnDialogByName(
        string protoPrefabId,
        Action<DialogSpawnResult<SceneObject>>? callback = null,
        bool bypassShowAnimation = false
    )
    {
        if (GetDialogProtoData(protoPrefabId) is not { } row || !MayOpen(row))
        {
            callback?.Invoke(new(DialogSpawnStatus.Failed, null));
            return null;
        }
        return Enqueue(
            new(row, LoadTemplate(row))
            {
                TargetDialogRoot = GetRootFromSpawnLocation(row.SpawnLocation),
                BypassShowAnimation = bypassShowAnimation,
                MayWait = row.SpawnLocation == DialogSpawnLocation.UIRoot && !HasRoute(row),
            },
            (status, dialog) => callback?.Invoke(new(status, dialog))
        );
    }

    public DialogController? SpawnDialogByNameWithData(
        string protoPrefabId,
        bool bypassShowAnimation,
        params object?[] data
    ) =>
        SpawnDialogByName(
            protoPrefabId,
            result =>
            {
                if (result.Dialog?.Get<ViewModelBase>() is { } viewModel)
                    viewModel.Initialize(data);
                else if (result.Dialog is { } dialog)
                    Log<DialogManager>.Error("{0} has no view model", GameHelper.TraceSource(dialog));
            },
            bypassShowAnimation
        );

    protected override void Dispose(bool disposing)
    {
        base.Dispose(disposing);
        _isOver = true;
        Waits.Dispose();
        Deed.Whereabouts = null;
        DialogStack.End();
        foreach (var request in _pending.ToArray())
            request.SetAndNotifyCancelled();
    }

    private bool HasRoute(ProtoDialog row) =>
        _protoDatabase.GetDataByType<ProtoNavigationRoute>().Values.Any(route => route.DialogId == row.Id);

    private bool MayOpen(ProtoDialog row) => !IsPlayerLeaving && !IsLockedOut && ShouldShowDialog(row);

    private DialogController Enqueue(DialogSpawnRequest request, Action<DialogSpawnStatus, SceneObject?> whenComplete)
    {
        request.LeaveBreadcrumbs();
        NoteMove();
        request.DialogState.ChangedValue += (_, change) =>
        {
            if (change.NewValue == DialogLifecycle.AnimatingOut)
                NoteMove();
        };
        request.OnComplete += whenComplete;
        _pending.Add(request);
        IsLedOn.Value = false;
        request.Handle.WhenDone(_ => SpawnLoaded());
        return new DialogController(this, request);
    }

    private void SpawnLoaded()
    {
        while (!_isProcessing && _pending is [var next, ..] && next.Handle.IsDone)
        {
            if (!next.IsEmbedded && !Waits.WhenRead.IsCompleted)
            {
                SpawnWhenRead().DoNotAwait(Log<DialogManager>.Instance);
                return;
            }
            _isProcessing = true;
            try
            {
                using var deed = Deed.Continue(next.Deed);
                if (next is { Status: DialogSpawnStatus.Loading, MayWait: true } && HasGoneOn(next.Deed))
                    PutOff(next);
                else
                    Spawn(next);
            }
            catch (Exception e)
            {
                // Thrown by whoever was told that the dialog is there.
                Log<DialogManager>.Error(e, "Opening {0} failed for its caller", next.ProtoDialog.Id);
            }
            finally
            {
                _isProcessing = false;
                _pending.Remove(next);
            }
        }
        LookForPutOff();
    }

    /// <summary>The page to which a link leads has come over what the player leaves, or there is none.</summary>
    public async Task WhenNextIsSeen()
    {
        await WhenNextIsThere();
        if (DialogStack.OpenDialogs().FirstOrDefault(static dialog => dialog.IsPage) is { } page)
            await page.DialogState.WhenValueIsAsync(static state => state > DialogLifecycle.AnimatingIn);
    }

    private async Task WhenNextIsThere()
    {
        await WhenLed;
        await WhenNoneIsPending;
    }

    private async Task SpawnWhenRead()
    {
        await Waits.WhenRead;
        SpawnLoaded();
    }

    private void Spawn(DialogSpawnRequest request)
    {
        if (IsPlayerLeaving && request.Status == DialogSpawnStatus.Loading)
            request.SetAndNotifyCancelled();
        if (request.Status == DialogSpawnStatus.Cancelled)
        {
            request.Handle.Release();
            return;
        }
        SceneObject dialog;
        try
        {
            dialog = DialogStack.Spawn(request);
        }
        catch (Exception e)
        {
            request.NotifyFailed(e);
            request.Handle.Release();
            return;
        }
        dialog.Get<DialogBase>()!.Gone += request.NotifyGone;
        if (!request.NotifyComplete(dialog))
            DestroyDialogImmediately(dialog);
        // He reads it now, and needn't once more.
        else if (FindPutOff(request.Message) is { } same)
            Drop(same);
    }
}
