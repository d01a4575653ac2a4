/*
 * Checks that ApplicationLifecycle passes starting, updates, pauses and stopping on to its
 * handlers, whatever a single handler does. Handlers write what they hear into _heard, whose order
 * the tests compare.
 */
using Brisko.Core.Util;

namespace Lexaloo.Tests.Kit;

public class ApplicationLifecycleTest
{
    private readonly ApplicationLifecycle _lifecycle = new();
    private readonly List<string> _heard = [];

    [Fact]
    public void Packages_hear_what_the_app_does_even_when_one_of_them_fails()
    {
        // The failing handler is added first, so "started" is heard only if each handler's
        // exception is caught on its own.
        _lifecycle.Started += () => throw new InvalidOperationException("on purpose");
        _lifecycle.Started += () => _heard.Add("started");
        _lifecycle.Paused += paused => _heard.Add($"paused {paused}");
        _lifecycle.Stopped += () => _heard.Add("stopped");
        _lifecycle.AddUpdateHandler(_ => throw new InvalidOperationException("on purpose"));
        _lifecycle.AddUpdateHandler(seconds => _heard.Add($"{seconds} s"));

        _lifecycle.Start();
        _lifecycle.Update(0.5f);
        _lifecycle.Pause(true);
        _lifecycle.Pause(false);
        _lifecycle.Stop();

        Assert.Equal(["started", "0.5 s", "paused True", "paused False", "stopped"], _heard);
    }

    [Fact]
    public void Handlers_may_come_and_go_during_an_update()
    {
        // Changes the handlers while they are being called. Dropped hasn't had its turn yet and
        // must be skipped at once, while Late has to wait for the next update.
        void First(float seconds)
        {
            _heard.Add("first");
            _lifecycle.RemoveUpdateHandler(First);
            _lifecycle.RemoveUpdateHandler(Dropped);
            _lifecycle.AddUpdateHandler(Late);
        }
        void Dropped(float seconds) => _heard.Add("dropped");
        void Last(float seconds) => _heard.Add("last");
        void Late(float seconds) => _heard.Add("late");
        _lifecycle.AddUpdateHandler(First);
        _lifecycle.AddUpdateHandler(Dropped);
        _lifecycle.AddUpdateHandler(Last);

        _lifecycle.Update(1);
        Assert.Equal(["first", "last"], _heard);

        // First has removed itself, so this update adds only "last" and "late".
        _lifecycle.Update(1);
        Assert.Equal(["first", "last", "last", "late"], _heard);
    }
}
