using Brisko.Core.QLogger;
using Brisko.Core.Tasks;
using Lexaloo.Common.Observables;
using Lexaloo.Common.Tasks;

namespace Lexaloo.Ui;

/// <summary>
/// Opens nothing that follows an answer over what the player has turned to since he asked. It comes once he is back there,
/// or among his games with nothing open; a whole screen doesn't come any more.
/// </summary>
public sealed partial class DialogManager
{
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(10);

    private readonly List<DialogSpawnRequest> _putOff = [];

    /// <summary>Whether the player is back where one of them waits is looked at until then.</summary>
    private Task _putOffShown = Task.CompletedTask;

    /// <summary>The last deed that has opened or closed something.</summary>
    private Deed? _lastMove;
    private NavigationRouteModel? _visit;

    /// <summary>All that were asked for are there, or will never be, or wait for the player elsewhere.</summary>
    public async Task WhenNoneLoads()
    {
        await _putOffShown;
        await WhenNoneIsPending;
    }

    /// <summary>No link leads him anywhere just now.</summary>
    private Task WhenLed => IsLedOn.WhenValueIsFalseAsync();

    internal Place Here => new([.. Overlays.Select(PlaceOf)], _visit?.Mark);

    /// <summary>Behind the page that waits for an answer the player is where he was.</summary>
    private IEnumerable<DialogBase> Overlays =>
        DialogStack
            .OpenDialogs()
            .Where(static dialog => dialog is { IsOverlay: true, ViewModel: not LoadingPageViewModel });

    /// <summary>
    /// For what comes by itself, long after the player has asked for it: opens it when he is among his games and nothing
    /// else is open, one by one.
    /// </summary>
    public DialogController? SpawnLater(Func<DialogController?> spawn)
    {
        using var late = Deed.BeginLate();
        return spawn();
    }

    /// <summary>For what a page goes on with by itself, as after a celebration: all that follows belongs there.</summary>
    public Task GoOnHere(Func<Task> show)
    {
        using var deed = Deed.Current is { } asked ? Deed.Continue(asked) : Deed.BeginByItself();
        return show();
    }

    /// <summary>
    /// For a way that can't be gone yet: the player sees that it loads. Without an answer he is told so, and still gets there
    /// if one comes while he reads that.
    /// </summary>
    /// <returns>False when he doesn't wait any more.</returns>
    public async Task<bool> WaitFor(Task ready)
    {
        await Task.WhenAny(ready, TaskUtil.Delay(Patience)).WrapWithLoadingPage(this);
        if (ready.IsCompleted)
            return true;
        var told = this.SpawnStandardDialog("LinkWaitsDialog");
        await Task.WhenAny(ready, told.UntilClosed());
        if (told?.IsClosed != false)
            return false;
        told.Close();
        return true;
    }

    /// <summary>
    /// For what the player has to know. If a link leads him elsewhere before he has closed it, it comes again once he is back,
    /// or among his games with nothing open.
    /// </summary>
    /// <returns>Ends when he has closed it himself, and at once if it didn't open.</returns>
    public async Task ShowUntilRead(Func<DialogController?> spawn)
    {
        var dialog = spawn();
        while (dialog is not null)
        {
            await dialog.WhenClosed;
            if (!dialog.IsLeft)
                return;
            await WhenLed;
            // What has come by itself belongs nowhere else.
            dialog = Deed.Current is null ? SpawnLater(spawn) : spawn();
        }
    }

    private async Task ShowAgain(StandardDialogData message, Deed? asked)
    {
        await WhenLed;
        using var deed = asked is null ? Deed.BeginLate() : Deed.Continue(asked);
        this.SpawnStandardDialog(message);
    }

    internal void NoteVisit(NavigationRouteModel? visit) => _visit = visit;

    /// <summary>What is going on now changes what the player has before him.</summary>
    internal void NoteMove()
    {
        if (Deed.Current is { } deed && !(deed.Time < _lastMove?.Time))
            _lastMove = deed;
    }

    /// <summary>He may be back where something waits for him.</summary>
    internal void LookForPutOff()
    {
        if (_putOff.Count > 0)
            (_putOffShown = ShowPutOff()).DoNotAwait(Log<DialogManager>.Instance);
    }

    private static object PlaceOf(DialogBase dialog) =>
        dialog is { IsScreen: true, TemplateData.Id: { } id } ? id : dialog.Mark;

    /// <summary>The player has opened or closed something since, by another deed, and isn't back.</summary>
    private bool HasGoneOn(Deed? deed) =>
        deed is not null && (deed.IsLate || deed.Time < _lastMove?.Time) && !IsBack(deed);

    private bool IsBack(Deed deed)
    {
        // What he waits for comes first, and may lead him on.
        if (IsLedOn.Value || _navigation() is { IsNavigating.Value: true } || Waits.IsForOtherThan(deed))
            return false;
        var here = Here;
        return here.Dialogs.Length == 0 && _visit?.IsToGames != false
            // He has before him what has come of it already, wherever that has reached him.
            || Overlays.FirstOrDefault()?.Deed == deed
            || here.IsWithin(deed.Place) && (here.HasSameScreen(deed.Place) || _visit?.Deed == deed);
    }

    private void PutOff(DialogSpawnRequest request)
    {
        if (
            request.Handle.Result is { } template
                && (template.Get<DialogBase>() is { IsScreen: true } || template.Get<INowOrNever>() is not null)
            || FindPutOff(request.Message) is not null
        )
            Drop(request);
        else
            _putOff.Add(request);
    }

    private DialogSpawnRequest? FindPutOff(StandardDialogData? message) =>
        message is null
            ? null
            : _putOff.Find(one => one.Status == DialogSpawnStatus.Loading && message.SaysTheSameAs(one.Message));

    private async Task ShowPutOff()
    {
        // Whoever closes one dialog may be about to open the next.
        await Task.Yield();
        if (_pending.Count > 0 || _putOff.Find(request => IsBack(request.Deed!)) is not { } request)
            return;
        _putOff.Remove(request);
        _pending.Add(request);
        SpawnLoaded();
    }

    private void DropPutOff()
    {
        // Whoever waited for one may go on to the next.
        while (_putOff is [var request, ..])
            Drop(request);
    }

    private void Drop(DialogSpawnRequest request)
    {
        _putOff.Remove(request);
        request.SetAndNotifyCancelled();
        request.Handle.Release();
    }
}
