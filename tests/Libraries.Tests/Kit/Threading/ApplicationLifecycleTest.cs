using Brisko.Core.Util;

namespace Lexaloo.Tests.Kit;

public class ApplicationLifecycleTest
{
    private readonly ApplicationLifecycle lifecycle = new();
    private readonly List<string> heard = [];

    [Fact]
    public void Packages_hear_what_the_app_does_even_when_one_of_them_fails()
    {
        lifecycle.Started += () => throw new InvalidOperationException("on purpose");
        lifecycle.Started += () => heard.Add("started");
        lifecycle.Paused += paused => heard.Add($"paused {paused}");
        lifecycle.Stopped += () => heard.Add("stopped");
        lifecycle.AddUpdateHandler(_ => throw new InvalidOperationException("on purpose"));
        lifecycle.AddUpdateHandler(seconds => heard.Add($"{seconds} s"));

        lifecycle.Start();
        lifecycle.Update(0.5f);
        lifecycle.Pause(true);
        lifecycle.Pause(false);
        lifecycle.Stop();

        Assert.Equal(["started", "0.5 s", "paused True", "paused False", "stopped"], heard);
    }

    [Fact]
    public void Handlers_may_come_and_go_during_an_update()
    {
        void First(float seconds)
        {
            heard.Add("first");
            lifecycle.RemoveUpdateHandler(First);
            lifecycle.RemoveUpdateHandler(Dropped);
            lifecycle.AddUpdateHandler(Late);
        }
        void Dropped(float seconds) => heard.Add("dropped");
        void Last(float seconds) => heard.Add("last");
        void Late(float seconds) => heard.Add("late");
        lifecycle.AddUpdateHandler(First);
        lifecycle.AddUpdateHandler(Dropped);
        lifecycle.AddUpdateHandler(Last);

        lifecycle.Update(1);
        Assert.Equal(["first", "last"], heard);

        lifecycle.Update(1);
        Assert.Equal(["first", "last", "last", "late"], heard);
    }
}
