/*
 * Checks when a RepeatedRequest asks, when it asks again and which answers it accepts. The request
 * under test calls back into the test, which adds an open TaskCompletionSource to _asked; Answer
 * completes the newest one, while Launch, Reconnect and dispatched events give it chances to
 * repeat. Continuations run before SetResult returns, so the tests can check the outcome on the
 * next line.
 */
using Brisko.EventBus;
using Brisko.ObservableFramework;
using Lexaloo.App;
using Lexaloo.Common.Events;

namespace Lexaloo.Tests;

public sealed class RepeatedRequestTest : IDisposable
{
    private readonly Observable<bool> _isOnline = new(true);
    /// <summary>
    /// Its count is the number of questions asked so far.
    /// </summary>
    private readonly List<TaskCompletionSource<bool>> _asked = [];
    private readonly RepeatedRequest _request;

    public RepeatedRequestTest()
    {
        // Replaced before the request is made, so that the request and the events of the test meet
        // on the same new bus.
        GameEventBus.Instance = new ConcurrentEventBus();
        _request = new RepeatedRequest(_isOnline, () =>
        {
            _asked.Add(new TaskCompletionSource<bool>());
            return _asked[^1].Task;
        });
    }

    public void Dispose() => _request.Dispose();

    [Fact]
    public void What_fails_is_repeated_at_each_chance_until_it_succeeds()
    {
        // A launch before the first Begin asks nothing.
        Launch();
        Assert.Empty(_asked);

        var begun = _request.Begin();
        Assert.False(begun.IsCompleted);
        Answer(false);
        // The task of Begin ends with the first answer, even if that is a failure and the repeats
        // still follow.
        Assert.True(begun.IsCompletedSuccessfully);
        Reconnect();
        Assert.Equal(2, _asked.Count);
        // An exception counts like the answer false.
        _asked[^1].SetException(new IOException("The disk is full."));
        Launch();
        Assert.Equal(3, _asked.Count);
        Answer(false);
        GameEventBus.Instance.Dispatch(SessionEstablishedEvent.Instance);
        Assert.Equal(4, _asked.Count);
        Answer(true);

        Launch();
        Reconnect();
        Assert.Equal(4, _asked.Count);
    }

    [Fact]
    public void Who_begins_while_it_is_asked_waits_for_the_answers()
    {
        _request.Begin();
        var again = _request.Begin();
        Answer(true);
        // The second question is asked only now. Had both been open from the start, the next
        // Answer would complete the same source twice and throw.
        Assert.False(again.IsCompleted);
        Answer(true);
        Assert.True(again.IsCompletedSuccessfully);
    }

    [Fact]
    public void For_whom_an_answer_on_its_way_will_do_nothing_is_asked_twice()
    {
        _request.Begin();
        var joined = _request.BeginOrJoin();
        Answer(true);
        Assert.True(joined.IsCompletedSuccessfully);
        Assert.Single(_asked);

        _request.BeginOrJoin();
        Assert.Equal(2, _asked.Count);
    }

    [Fact]
    public void Who_cant_go_on_without_the_answer_waits_until_it_has_come()
    {
        _request.Begin();
        var needed = _request.BeginAndAwait();
        // That is one to the earlier question.
        Answer(true);
        Answer(false);
        // In contrast to Begin, a failed answer doesn't end this wait; only a successful one to
        // its own question does.
        Assert.False(needed.IsCompleted);
        Reconnect();
        Answer(true);
        Assert.True(needed.IsCompletedSuccessfully);
    }

    [Fact]
    public void A_chance_that_comes_while_it_is_asked_is_not_lost()
    {
        _request.Begin();
        Reconnect();
        Assert.Single(_asked);

        // The reconnection was remembered, so the failure is followed by a new question at once.
        // The later one is dropped, because the answer then succeeds.
        Answer(false);
        Assert.Equal(2, _asked.Count);
        Reconnect();
        Answer(true);
        Assert.Equal(2, _asked.Count);
    }

    [Fact]
    public void An_answer_to_an_earlier_question_or_for_another_player_is_none()
    {
        _request.Begin();
        _request.Begin();
        Answer(true);
        Assert.Equal(2, _asked.Count);

        // The logout ends the repeating. The failure and the launch after it ask nothing until
        // someone begins again.
        GameEventBus.Instance.Dispatch(new UserLoggedOutEvent());
        Answer(false);
        Launch();
        Assert.Equal(2, _asked.Count);

        _request.Begin();
        Assert.Equal(3, _asked.Count);
    }

    /// <param name="isEarlier">The older answer comes before the change has ended.</param>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void An_answer_from_before_a_change_is_never_taken_over(bool isEarlier)
    {
        var (answers, shown) = (new List<TaskCompletionSource<string>>(), "");
        using var request = new RepeatedRequest(_isOnline, async () =>
        {
            answers.Add(new());
            var answer = await answers[^1].Task;
            // The answer is shown only when this returned action is run, so an outdated one can be
            // dropped before it does harm.
            return () => shown = answer;
        });
        var known = request.Begin();
        var change = new TaskCompletionSource<bool>();
        var changing = request.Change(() => change.Task);
        if (isEarlier)
            answers[0].SetResult("4 tickets");
        change.SetResult(true);
        shown = "5 tickets";
        if (!isEarlier)
            answers[0].SetResult("4 tickets");
        // In either order the first answer is dropped and a second question asked once the change
        // has ended.
        Assert.Equal(("5 tickets", 2), (shown, answers.Count));

        // Nobody knows whether the answer on its way has heard of them.
        Assert.False(request.TakesNews());
        answers[1].SetResult("5 tickets");
        Assert.Equal(("5 tickets", 3), (shown, answers.Count));
        answers[2].SetResult("5 tickets, one more soon");
        Assert.Equal(("5 tickets, one more soon", true), (shown, request.TakesNews()));
        Assert.True(changing.IsCompletedSuccessfully && known.IsCompletedSuccessfully);
    }

    [Fact]
    public void A_new_question_doesnt_wait_for_the_rest_after_an_older_one()
    {
        using var app = new TestApp(static _ => { });
        using var request = new RepeatedRequest(_isOnline, () =>
        {
            _asked.Add(new TaskCompletionSource<bool>());
            // Only the fifth question succeeds.
            _asked[^1].SetResult(_asked.Count == 5);
            return _asked[^1].Task;
        });
        request.Begin();
        // The waits grow: at a steady 5 seconds there would be four questions by now, at 0, 5, 10
        // and 15.
        app.Run(16.5);
        Assert.Equal(3, _asked.Count);

        request.Begin();
        app.Run(4.9);
        Assert.Equal(4, _asked.Count);
        // The new Begin asked at once and went back to the short wait, so the next question comes
        // about 5 seconds after it.
        app.Run(0.2);
        Assert.Equal(5, _asked.Count);
    }

    private void Answer(bool succeeds) => _asked[^1].SetResult(succeeds);

    private static void Launch() => GameEventBus.Instance.Dispatch(new WarmLaunchedEvent());

    private void Reconnect()
    {
        _isOnline.Value = false;
        _isOnline.Value = true;
    }
}
