/*
 * Checks how long a Knowledge counts as awaited: while the connection is up, no true value has
 * come and a limited patience lasts. The tests switch the connection of a TestApp, set the value
 * themselves or leave a RepeatedRequest unanswered, and let simulated time pass with Run.
 */
using Lexaloo.App;
using Lexaloo.Common.Events;

namespace Lexaloo.Tests;

public sealed class KnowledgeTest : IDisposable
{
    private readonly TestApp _app = new(static _ => { });
    private readonly Knowledge _knowledge;

    public KnowledgeTest() => _knowledge = new(_app.IsOnline);

    private bool IsAwaited => _knowledge.IsAwaited;

    [Fact]
    public void It_is_awaited_until_it_is_known()
    {
        Assert.True(IsAwaited);
        _knowledge.Value = true;
        Assert.False(IsAwaited);
        _app.IsOnline.Value = false;
        _app.IsOnline.Value = true;
        Assert.False(IsAwaited);
        _knowledge.Value = false;
        Assert.True(IsAwaited);
    }

    [Fact]
    public void Without_a_connection_or_an_answer_nobody_waits_for_long()
    {
        _app.IsOnline.Value = false;
        Assert.False(IsAwaited);
        _app.IsOnline.Value = true;
        _app.Run(15);
        Assert.True(IsAwaited);
        // The login starts the patience anew. It is still awaited 30 seconds after the connection
        // came back, and given up only between 15 and 25 seconds after the login.
        GameEventBus.Instance.Dispatch(new UserLoggedInEvent());
        _app.Run(15);
        Assert.True(IsAwaited);
        _app.Run(10);
        Assert.False(IsAwaited);
    }

    [Fact]
    public void Whoever_asks_later_has_as_much_patience()
    {
        // This task never completes, so only patience can end the waiting.
        using var question = new RepeatedRequest(_app.IsOnline, static () => new TaskCompletionSource<bool>().Task);
        using var asked = new Knowledge(_app.IsOnline, question: question);
        _app.Run(25);
        Assert.False(IsAwaited || asked.IsAwaited);
        question.Begin();
        _knowledge.Value = false;
        _app.Run(15);
        Assert.True(IsAwaited && asked.IsAwaited);
        _app.Run(10);
        Assert.False(IsAwaited || asked.IsAwaited);
    }

    public void Dispose()
    {
        _knowledge.Dispose();
        _app.Dispose();
    }
}
