using Brisko.Core.QLogger;
using Brisko.Core.Tasks;
using Brisko.ObservableFramework;
using Lexaloo.Common.Events;
using Lexaloo.Common.Observables;
using Lexaloo.Common.Tasks;

namespace Lexaloo.App;

/// <summary>
/// Asks for what must not be missing. After a failure it asks again soon, when the connection returns, with each new
/// session and at each warm launch, until it succeeds or the player logs out. Ends with its owner.
/// <para>Of what changes meanwhile an older answer never counts: see <see cref="Change"/>.</para>
/// </summary>
public sealed class RepeatedRequest : IDisposable
{
    private static readonly TimeSpan FirstPause = TimeSpan.FromSeconds(5);
    private static readonly TimeSpan LongestPause = TimeSpan.FromMinutes(2);

    private readonly IReadOnlyObservable<bool> _isOnline;
    private readonly Func<Task<Action?>> _ask;
    private readonly EventSubscriptions _events = new();

    // Counts what was asked for: an answer to an earlier question, or for another player, is none.
    private int _question;
    private readonly Observable<bool> _isMissing = new(false);
    private bool _isAsking;
    private Task<bool> _asking = Task.FromResult(true);
    private bool _hasNewChance;

    private int _changesUnderWay;

    /// <summary>More is known than the last answer that was taken over.</summary>
    private bool _isAhead;

    private TimeSpan _pause = FirstPause;

    /// <summary>The pause that runs, if one does.</summary>
    private object? _rest;

    /// <param name="ask">Says whether it succeeded. Never runs twice at once.</param>
    /// <param name="isForEverybody">Goes on when the player logs out, and needs none.</param>
    public RepeatedRequest(IReadOnlyObservable<bool> isOnline, Func<Task<bool>> ask, bool isForEverybody = false)
        : this(isOnline, async () => await ask() ? static () => { } : null, isForEverybody) { }

    /// <param name="ask">Says how its answer is taken over, which happens unless that is outdated. None after a failure.</param>
    /// <inheritdoc cref="RepeatedRequest(IReadOnlyObservable{bool}, Func{Task{bool}}, bool)"/>
    public RepeatedRequest(IReadOnlyObservable<bool> isOnline, Func<Task<Action?>> ask, bool isForEverybody = false)
    {
        _isOnline = isOnline;
        _ask = ask;
        _isOnline.Changed += HandleConnection;
        _events.Add<SessionEstablishedEvent>(AskAgain);
        _events.Add<WarmLaunchedEvent>(AskAgain);
        if (!isForEverybody)
            _events.Add<UserLoggedOutEvent>(Forget);
    }

    /// <summary>Somebody asks now. What follows by itself after a failure is the same question.</summary>
    public event Action? Asked;

    /// <summary>Ends with the answer, or at once when nothing is asked for.</summary>
    public Task WhenAnswered => _isMissing.WhenValueIsFalseAsync();

    /// <summary>Counts how often it began or ended to change, for whoever asks for a part of it by himself.</summary>
    public int Changes { get; private set; }

    /// <summary>Whether an answer that was asked for then may not know of the latest.</summary>
    public bool HasChangedSince(int changes) => changes != Changes || _changesUnderWay > 0;

    /// <summary>
    /// Has the back end change what is asked for. Answers that come meanwhile, or were asked for before, may not know of the
    /// change and are dropped; then it is asked for once more.
    /// </summary>
    public async Task<T> Change<T>(Func<Task<T>> change)
    {
        Outdate();
        _changesUnderWay++;
        try
        {
            return await change();
        }
        finally
        {
            Outdate();
            if (--_changesUnderWay == 0)
                AskAgain();
        }
    }

    /// <summary>It was changed, or told, by another way. What is on its way doesn't know that.</summary>
    public void Outdate()
    {
        Changes++;
        _isAhead = true;
    }

    /// <summary>
    /// Whether what the back end tells by another way counts. Where more is known it may be from before, or else be news of
    /// which the answer on its way doesn't know: then that is asked for once more.
    /// </summary>
    public bool TakesNews()
    {
        if (!_isAhead)
            return true;
        Outdate();
        Begin().DoNotAwait(Log<RepeatedRequest>.Instance);
        return false;
    }

    /// <summary>Asks now, and once more if a request is under way, which may not know of the latest.</summary>
    /// <returns>Whether nothing is missing after this attempt.</returns>
    public Task<bool> Begin()
    {
        _question++;
        _isMissing.Value = true;
        (_pause, _rest) = (FirstPause, null);
        Asked?.Invoke();
        return AskWhileMissing();
    }

    /// <summary>The same for whom an answer that is on its way will do.</summary>
    public Task<bool> BeginOrJoin() => _isAsking && _isMissing.Value ? _asking : Begin();

    /// <summary>The same for who can't go on without the answer. Ends with it, however often that takes, or with a log-out.</summary>
    public async Task BeginAndAwait()
    {
        await Begin();
        await WhenAnswered;
    }

    public void Dispose()
    {
        Forget();
        _isOnline.Changed -= HandleConnection;
        _events.End();
    }

    private void Forget()
    {
        _question++;
        Changes++;
        _isAhead = false;
        _isMissing.Value = false;
    }

    private void HandleConnection(object? sender, EventArgs? e)
    {
        if (_isOnline.Value)
            AskAgain();
    }

    private void AskAgain() => AskWhileMissing().DoNotAwait(Log<RepeatedRequest>.Instance);

    private Task<bool> AskWhileMissing()
    {
        _hasNewChance = true;
        if (!_isAsking)
            _asking = Repeat();
        return _asking;
    }

    private async Task<bool> Repeat()
    {
        _isAsking = true;
        while (_isMissing.Value && _hasNewChance && _changesUnderWay == 0)
        {
            _hasNewChance = false;
            var question = _question;
            if (await Ask() && question == _question)
                _isMissing.Value = false;
        }
        _isAsking = false;
        if (_isMissing.Value && _rest is null)
            AskLater().DoNotAwait(Log<RepeatedRequest>.Instance);
        return !_isMissing.Value;
    }

    // A server that fails for a moment is no reason to miss something until the next start.
    private async Task AskLater()
    {
        var rest = _rest = new object();
        await TaskUtil.Delay(_pause);
        if (rest != _rest)
            return;
        _rest = null;
        _pause = _pause * 2 < LongestPause ? _pause * 2 : LongestPause;
        if (_isMissing.Value && _isOnline.Value)
            await AskWhileMissing();
    }

    private async Task<bool> Ask()
    {
        try
        {
            var changes = Changes;
            if (await _ask() is not { } take)
                return false;
            if (HasChangedSince(changes))
            {
                _hasNewChance = true;
                return false;
            }
            _isAhead = false;
            take();
            return true;
        }
        catch (Exception e)
        {
            Log<RepeatedRequest>.Error(e, "A request failed and is repeated later.");
            return false;
        }
    }
}
