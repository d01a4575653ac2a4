using Brisko.Core.Net;
using Brisko.Core.QLogger;
using Brisko.ObservableFramework;
using Brisko.Plenk.Services.Common;
using Brisko.Plenk.Services.Protection;
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Common.Tasks;
using Lexaloo.Common.Time;
using Lexaloo.Wire;

namespace Lexaloo.Game;

/// <summary>
/// Stands before the way to the back end, and keeps what the player does until it has been judged, also when answers are
/// lost or the game ends.
/// </summary>
public sealed class Outbox : InjectableBaseWithModel<OutboxModel>, IQSRService, IWaitingToSend
{
    /// <summary>For so long the back end knows what it has done. Later it would do it again.</summary>
    private const long Life = 30 * TimeUtils.DayInSeconds;

    private readonly IQSRService _service;
    private readonly NetworkCallCoordinator _players;
    private readonly ProtectedText _protection;
    private readonly RepeatedRequest _sending;
    private readonly SequentialTaskCoordinator _turns = new(nameof(Outbox));
    private readonly List<(Errand Errand, Task End)> _underWay = [];
    private readonly Dictionary<string, (InjectableBase Manager, Action<Errand, Verdict> Take)> _followers = [];
    private readonly List<(bool IsShow, Func<Errand, Verdict, IWebResponse?, Task> Look)> _late = [];

    /// <param name="players">Knows when the one who did something logs out.</param>
    public Outbox(
        IQSRService service,
        NetworkCallCoordinator players,
        ProtectedText protection,
        IReadOnlyObservable<bool> isOnline
    )
    {
        (_service, _players, _protection) = (service, players, protection);
        _sending = Own(new RepeatedRequest(isOnline, SendAll));
        Init();
    }

    public QSRServiceSettings Settings => _service.Settings;

    public bool HasSomethingToSend => Model.Errands.Count > 0;

    /// <summary>Ends when nobody asks any more for what the player has done until now, whether it was answered or not.</summary>
    public Task WhenAsked =>
        Task.WhenAll([
            .. _underWay.Select(static one => one.End),
            .. Model.Errands.Select(static errand => errand.Delivery),
        ]);

    /// <summary>
    /// For what follows on the device. It is called once for each deed, whether somebody waits for the answer or not, and
    /// what it changes is stored together with the end of the errand.
    /// </summary>
    public void Follow<T>(InjectableBase manager, Action<T, Verdict> take)
        where T : class =>
        _followers.Add(typeof(T).Name, (manager, (errand, verdict) => take(errand.Read<T>()!, verdict)));

    /// <summary>For who shows what a deed changes. Once it is judged, and nobody waits for that any more, he looks anew.</summary>
    public void WhenLate<T>(InjectableBase manager, Func<T, Verdict, Task> look)
        where T : class => WhenLate<T>(manager, isShow: false, (deed, verdict, _) => look(deed, verdict));

    /// <summary>For who shows what a deed has brought, also when nobody waits for that any more.</summary>
    public void ShowLate<T, TAnswer>(InjectableBase manager, Func<T, TAnswer, Task> show)
        where T : class
        where TAnswer : class =>
        WhenLate<T>(manager, isShow: true, (deed, verdict, answer) =>
            verdict == Verdict.Taken
            && answer is { Bytes.Length: > 0 }
            && ServiceClientUtils.ReadAnswer<TAnswer>(answer) is { } brought
                ? show(deed, brought)
                : Task.CompletedTask
        );

    /// <summary>The deed may be done already. Who wants it once more asks for the same one, and pays once.</summary>
    public bool IsOpen(object deed) => Find(deed) is not null;

    /// <summary>The earliest first.</summary>
    public IEnumerable<T> GetOpen<T>()
        where T : class => Model.Errands.Select(static errand => errand.Read<T>()).OfType<T>();

    public async Task<ServiceClientResult<T>> Send<T>(QSRRequest request, WebMethod method)
    {
        if (request.Deed is null)
            return await _service.Send<T>(request, method);
        await WhenInitialized;
        List<Errand> replaced = [];
        if (Find(request.Deed) is not { } errand)
        {
            errand = Errand.Of(request, method, TimeUtils.ServerUnix(), _protection);
            replaced = [.. Model.Errands.Where(errand.Replaces)];
            Model.Errands.RemoveAll(errand.Replaces);
            Model.Errands.Add(errand);
        }
        var answer = Deliver<T>(errand, request.GoesInTurn);
        errand.Delivery = answer;
        replaced.ForEach(older => older.NewerAnswer = answer);
        return await answer;
    }

    public Task SendNow() => Task.WhenAll(_sending.Begin(), WhenAsked);

    protected override Task DoLogin() => _sending.Begin();

    private async Task<ServiceClientResult<T>> Deliver<T>(Errand errand, bool goesInTurn)
    {
        errand.Waiting++;
        using var player = _players.StartHandle(errand.Key, shouldTrackFreshness: false);
        using var turn = goesInTurn ? _turns.GetTaskSlot() : null;
        try
        {
            await SaveNow();
            // The sending looks after some seconds whether this errand is still open.
            _sending.Begin().DoNotAwait(Log<Outbox>.Instance);
            if (turn is not null)
                await turn.WhenReady();
            return await Ask<T>(errand, player.LoggedOut) ?? await (Task<ServiceClientResult<T>>)errand.NewerAnswer!;
        }
        finally
        {
            errand.Waiting--;
        }
    }

    private void WhenLate<T>(InjectableBase manager, bool isShow, Func<T, Verdict, IWebResponse?, Task> look)
        where T : class => _late.Add((isShow, async (errand, verdict, answer) =>
            {
                if (errand.Read<T>() is not { } deed)
                    return;
                await manager.WhenInitialized;
                await look(deed, verdict, answer);
            }));

    private Errand? Find(object deed) => Model.Errands.Find(errand => errand.IsFor(deed));

    /// <returns>Whether nothing is open.</returns>
    private async Task<bool> SendAll()
    {
        var errands = Model.Errands.Where(static errand => errand.Waiting == 0).ToLookup(IsForgotten);
        // Before the back end has told its date, the device's clock may be years ahead.
        foreach (var errand in TimeUtils.ShouldRevalidateClientServerOffset ? [] : errands[true])
            Judge(errand, Verdict.Refused);
        using var player = _players.StartHandle(nameof(SendAll), shouldTrackFreshness: false);
        await Task.WhenAll(errands[false].Select(errand => Ask<EmptyResponse>(errand, player.LoggedOut)));
        return !HasSomethingToSend;
    }

    private static bool IsForgotten(Errand errand) => errand.Time + Life < TimeUtils.ServerUnix();

    /// <returns>None when it needn't go out any more, as a newer one says it anew.</returns>
    private async Task<ServiceClientResult<T>?> Ask<T>(Errand errand, CancellationToken loggedOut)
    {
        // The way to the back end tries for a while. What the player has chosen since mustn't overtake it.
        var earlier = Task.WhenAll(
            _underWay.Where(other => errand.MustFollow(other.Errand)).Select(static other => other.End)
        );
        var end = new TaskCompletionSource();
        _underWay.Add((errand, end.Task));
        try
        {
            if (_followers.TryGetValue(errand.Kind, out var follower))
                await follower.Manager.WhenInitialized;
            await earlier;
            return loggedOut.IsCancellationRequested ? ServiceClientUtils.LoggedOut<T>()
                : errand.NewerAnswer is not null ? null
                : await Send<T>(errand);
        }
        finally
        {
            _underWay.Remove((errand, end.Task));
            end.SetResult();
        }
    }

    private async Task<ServiceClientResult<T>> Send<T>(Errand errand)
    {
        var answer = await _service.Send<T>(errand.NewRequest(_protection), errand.Verb);
        var isRefusal = answer.ResponseValue is EmptyResponse { Status: "fail" or "error" };
        if (answer.Verdict != Verdict.Open)
            Judge(errand, isRefusal ? Verdict.Refused : answer.Verdict, answer.Response);
        return answer;
    }

    private void Judge(Errand errand, Verdict verdict, IWebResponse? answer = null)
    {
        // Two may have asked, and the player may have logged out.
        if (!Model.Errands.Remove(errand))
            return;
        Save();
        if (_followers.TryGetValue(errand.Kind, out var follower))
            follower.Take(errand, verdict);
        if (errand.Waiting > 0)
            return;
        var known = new TaskCompletionSource();
        GameEventBus.Instance.Dispatch(new JudgedLateEvent(errand, verdict) { WhenKnown = known.Task });
        var looks = new List<Task>();
        foreach (var (isShow, look) in _late)
        {
            var end = look(errand, verdict, answer);
            end.DoNotAwait(Log<Outbox>.Instance);
            if (!isShow)
                looks.Add(end);
        }
        EndAfter(looks, known).DoNotAwait(Log<Outbox>.Instance);
    }

    /// <summary>Also after one that has failed, which is logged.</summary>
    private static async Task EndAfter(List<Task> looks, TaskCompletionSource known)
    {
        await Task.WhenAny(Task.WhenAll(looks));
        known.SetResult();
    }
}
