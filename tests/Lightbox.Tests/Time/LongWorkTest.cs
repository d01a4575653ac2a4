/*
 * Gives the stage work in ten parts, each of which moves the manual clock on by PartSeconds. One
 * test runs frames while the work lasts and checks that tweens go on but steps and posted calls
 * wait. The other quits in the middle and expects the remaining parts to be done first. Both
 * follow the progress through _done, which Parts counts up.
 */
using Lightbox;

namespace Lexaloo.Tests.Scenes;

/// <summary>Long work doesn't stop the picture, and nobody hears of anything before it is done.</summary>
public sealed class LongWorkTest : IDisposable
{
    private const double PartSeconds = 0.005;

    private readonly ManualClock _clock = new();
    private readonly Stage _stage;
    private readonly Plain _host;
    private int _done;

    public LongWorkTest()
    {
        _stage = new Stage(_clock, new Host(Device.Phone375));
        _host = new SceneObject("host").Add<Plain>();
        _stage.RunFrame();
    }

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void The_picture_moves_on_while_all_else_waits()
    {
        var steps = 0;
        var heard = new List<string>();
        _host.Object.Add<Stepping>().Stepped = () => steps++;
        var x = 0f;
        Tweens.Value(() => x, next => x = next, 1, 10);
        _stage.RunFrame();
        _stage.Post(() => heard.Add("news"));
        var before = steps;

        var work = _stage.DoInParts(Parts(10));
        work.ContinueWith(_ => heard.Add("done"), TaskContinuationOptions.ExecuteSynchronously);
        for (var frame = 0; _done < 10; frame++)
        {
            // At most three parts, or 15 milliseconds of work, fall to each frame. The call of
            // DoInParts already does the first ones.
            Assert.InRange(_done, frame * 3, frame * 3 + 3);
            Assert.Equal((0, before), (heard.Count, steps));
            var last = x;
            _stage.RunFrame();
            Assert.True(x > last);
        }
        _stage.RunFrame();
        // The news was posted before the work began, yet it is heard after the end of the work.
        Assert.Equal(["done", "news"], heard);
        Assert.True(steps > before);
    }

    [Fact]
    public void What_can_not_wait_comes_after_the_last_part()
    {
        var doneWhenTold = 0;
        _host.Object.Add<Listening>().Heard = () => doneWhenTold = _done;
        _stage.DoInParts(Parts(10));
        Assert.InRange(_done, 1, 9);
        _stage.Notices.Quit();
        Assert.Equal(10, doneWhenTold);
    }

    private IEnumerable<int> Parts(int count)
    {
        // A part counts only when the next one is asked for, so _done reaches 10 just as the
        // sequence ends.
        for (; _done < count; _done++)
        {
            _clock.Advance(PartSeconds);
            yield return _done;
        }
    }

    private sealed class Plain : Component;

    private sealed class Stepping : Component, IStep
    {
        public Action? Stepped { get; set; }

        public void Step() => Stepped?.Invoke();
    }

    private sealed class Listening : Component, IAppNotices
    {
        public Action? Heard { get; set; }

        public void OnQuit() => Heard?.Invoke();
    }
}
