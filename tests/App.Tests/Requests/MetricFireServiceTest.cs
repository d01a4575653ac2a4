/*
 * Checks that measurements are gathered and posted in one request after a launch, that nothing
 * more is sent after a logout, and that a refused batch is dropped after a limited number of
 * attempts. Events go in through the shared GameEventBus, Run moves the time, and the scripted
 * answers of the TestApp record what was asked.
 */
using Lexaloo.App;
using Lexaloo.Common.Events;

namespace Lexaloo.Tests.App;

public sealed class MetricFireServiceTest : IDisposable
{
    private const string Request = "post_metricfire";

    private readonly RecordedLog _log = new();
    private readonly TestApp _app = new(static _ => { });

    public void Dispose()
    {
        _app.Dispose();
        _log.Dispose();
    }

    [Fact]
    public void Measurements_leave_together_while_somebody_plays()
    {
        _app.Answers.Answer(Request, "{}");
        GameEventBus.Instance.Dispatch(new MetricFireCountEvent("early", 2));
        GameEventBus.Instance.Dispatch(new MetricFireGaugeEvent("time", 0.5f));
        _app.Run(seconds: 20);
        Assert.Empty(_app.Answers.Asked);

        GameEventBus.Instance.Dispatch(new ColdLaunchEvent());
        _app.Run(seconds: 1);
        // Both events from before the launch share one body, in the order of their dispatch.
        Assert.Equal(["""{"metrics":[["early","count",2.0],["time","gauge",0.5]]}"""], _app.Answers.Bodies(Request));

        GameEventBus.Instance.Dispatch(new UserLoggedOutEvent());
        GameEventBus.Instance.Dispatch(new MetricFireCountEvent("late", 1));
        _app.Run(seconds: 20);
        Assert.Single(_app.Answers.Asked);
    }

    [Fact]
    public void What_the_back_end_never_takes_is_given_up()
    {
        _app.Answers.Answer(Request, static _ => (500, ""));
        GameEventBus.Instance.Dispatch(new ColdLaunchEvent());
        GameEventBus.Instance.Dispatch(new MetricFireCountEvent("unwelcome", 1));
        _app.Run(seconds: 100);
        // One first attempt and three repeats, then the job is dropped and logged.
        Assert.Equal(4, _app.Answers.Asked.Count);
        Assert.Equal("Job dropped due to excessive failures unwelcome count 1", _log.Texts[^1]);
    }
}
