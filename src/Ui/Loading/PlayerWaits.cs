using Brisko.Core.QLogger;
using Brisko.Core.Tasks;
using Brisko.EventBus;
using Brisko.EventBus.Interfaces;
using Brisko.ObservableFramework;
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Common.Observables;
using Lexaloo.Common.Tasks;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>
/// While the player waits for what he has done, taps come to nothing, and after half a second a page says that it is on its
/// way. He waits for every change that a tap has just set off, and for whatever else somebody names. What follows at once is
/// the same wait. A page that has come stays until he can have read it, and what opens meanwhile comes after it.
/// </summary>
public sealed class PlayerWaits : IDisposable, IEventSubscriber<ChangeUnderWayEvent>, IEventSubscriber<DialogShownEvent>
{
    /// <summary>
    /// The time since a tap tells what it has set off, and not <see cref="Deed.Current"/>: whoever has asked the player
    /// something goes on in the deed in which he asked, and switches and text fields begin none.
    /// </summary>
    private const float JustNow = 1;

    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(ComesLate.Patience);
    private static readonly TimeSpan Reading = TimeSpan.FromSeconds(ComesLate.ReadingSeconds);

    /// <summary>Whoever has got an answer may ask on within so many frames.</summary>
    private const int Breath = 3;

    private readonly DialogManager _dialogs;
    private readonly PlayerPatience _patience;
    private readonly Observable<bool> _isWaiting = new(false);
    private readonly HashSet<DialogBase> _seen = [];
    private EventHandle<ChangeUnderWayEvent>? _changes;
    private EventHandle<DialogShownEvent>? _shown;
    private Task _question = Task.CompletedTask;
    private DialogController? _page;
    private Deed? _last;
    private int _awaited;

    public PlayerWaits(DialogManager dialogs, PlayerPatience patience)
    {
        (_dialogs, _patience) = (dialogs, patience);
        patience.IsHis = static () => Deed.Current is not null;
        GameEventBus.Instance.Subscribe(this, ref _changes);
        GameEventBus.Instance.Subscribe(this, ref _shown);
    }

    /// <summary>Ends once he waits for nothing more.</summary>
    public Task WhenNone { get; private set; } = Task.CompletedTask;

    /// <summary>Ends once a page comes that says so, or he waits for nothing more.</summary>
    public Task WhenTold { get; private set; } = Task.CompletedTask;

    /// <summary>Ends once he can have read that page, if there is one.</summary>
    public Task WhenRead { get; private set; } = Task.CompletedTask;

    /// <summary>Ends when he has been held for too long, for whoever has him wait for more than requests.</summary>
    public Task WhenTooLong => _patience.WhenOver;

    /// <summary>What the player sees came after his tap, and tells him more than a page could, or asks him something.</summary>
    private DialogBase? News =>
        _dialogs.DialogStack.FirstDialog() is { IsEmbedded: false } top && !_seen.Contains(top) ? top : null;

    /// <summary>The player waits until the scope is disposed.</summary>
    public PlayerWait Begin()
    {
        _awaited++;
        _last = Deed.Current;
        _isWaiting.Value = true;
        if (WhenNone.IsCompleted)
            (WhenNone = Follow()).DoNotAwait(Log<PlayerWaits>.Instance);
        IgnoreTaps();
        return new(this);
    }

    /// <summary>The device asks the player something above all dialogs. Until he has answered, he waits for nobody.</summary>
    public async Task StandBack(Task question)
    {
        _question = question;
        _page?.Close();
        IgnoreTaps();
        await question;
        IgnoreTaps();
    }

    /// <summary>He waits for something else, which he has done since.</summary>
    internal bool IsForOtherThan(Deed deed) => !WhenNone.IsCompleted && !(_last?.Time <= deed.Time);

    public void OnEvent(ChangeUnderWayEvent eventData)
    {
        if (Clock.RealNow - Clock.LastTap < JustNow || !WhenNone.IsCompleted && !_isWaiting.Value)
            eventData.Answer.WrapWithLoadingPage(_dialogs).DoNotAwait(Log<PlayerWaits>.Instance);
    }

    public void OnEvent(DialogShownEvent eventData)
    {
        if (!WhenNone.IsCompleted)
            IgnoreTaps();
    }

    public void Dispose()
    {
        GameEventBus.Instance.Unsubscribe(ref _changes);
        GameEventBus.Instance.Unsubscribe(ref _shown);
    }

    internal void End()
    {
        if (--_awaited > 0)
            return;
        _isWaiting.Value = false;
        IgnoreTaps();
    }

    /// <summary>A page, or whatever else has come, takes them itself once it is there.</summary>
    private void IgnoreTaps() =>
        Touches.Ignore<PlayerWaits>(
            _isWaiting.Value && _page is not { DidSpawn: true } && News is null && _question.IsCompleted
        );

    private async Task Follow()
    {
        // Wherever he is by now, the page has to come, and it is nothing that he has opened.
        using var none = Deed.Continue(null);
        // Who hears that it has ended finds no wait any more.
        var told = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        WhenTold = told.Task;
        _seen.UnionWith(_dialogs.DialogStack.AllDialogs);
        for (var end = WhenOver(); !end.IsCompleted; end = end.IsCompleted && _isWaiting.Value ? WhenOver() : end)
        {
            await Task.WhenAny(end, TaskUtil.Delay(Patience));
            if (end.IsCompleted)
                break;
            if (!_question.IsCompleted)
                await Task.WhenAny(end, _question);
            else if (News is { } news)
                await Task.WhenAny(
                    end,
                    news.DialogState.WhenValueIsAsync(static state => state == DialogLifecycle.Closed)
                );
            else
                await ShowPage(end, told);
        }
        _seen.Clear();
        told.TrySetResult();
        _dialogs.LookForPutOff();
    }

    /// <summary>Ends early when the player is led elsewhere, where he waits on.</summary>
    private async Task ShowPage(Task end, TaskCompletionSource told)
    {
        if (_dialogs.IsPlayerIn)
            _patience.Begin();
        _page = _dialogs.SpawnDialogWithData<LoadingPageViewModel>(true, true);
        await Task.WhenAny(end, _page?.WhenLoadComplete ?? Task.CompletedTask);
        IgnoreTaps();
        if (_page is { DidSpawn: true })
        {
            WhenRead = Task.WhenAny(TaskUtil.Delay(Reading), _page.UntilClosed());
            told.TrySetResult();
        }
        await Task.WhenAny(end, _page.UntilClosed());
        await WhenRead;
        // He may wait anew by then, which is the same wait for him.
        while (_isWaiting.Value && _page is { IsClosed: false })
            await Task.WhenAny(WhenOver(), _page.UntilClosed());
        _patience.Renew();
        _page?.Close();
        _page = null;
        IgnoreTaps();
    }

    private async Task WhenOver()
    {
        do
        {
            await _isWaiting.WhenValueIsFalseAsync();
            for (var frames = 0; frames < Breath; frames++)
                await Task.Yield();
        } while (_isWaiting.Value);
    }
}
