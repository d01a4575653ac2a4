using Brisko.Core.Net;
using Lexaloo.Backend;
using Lexaloo.Client;

namespace Lexaloo.Tests;

public sealed class BackendKeeperTest
{
    [Fact]
    public async Task A_back_end_that_was_killed_comes_back_before_anybody_is_offline()
    {
        var killed = new TaskCompletionSource();
        var searches = new List<bool>();
        BackendKeeper? watched = null;
        var foundAgain = new TaskCompletionSource();
        using var keeper = new BackendKeeper(
            isFirst =>
            {
                searches.Add(isFirst);
                // Whoever has its address meanwhile gets nothing.
                Assert.False(watched!.IsFound);
                if (searches.Count == 2)
                    foundAgain.SetResult();
                return Task.FromResult(BackendProblem.None);
            },
            () => searches.Count == 1 ? killed.Task : new TaskCompletionSource().Task
        );
        watched = keeper;
        keeper.Begin();
        killed.SetResult();
        await foundAgain.Task;
        Assert.Equal([true, false], searches);
    }

    [Fact]
    public async Task What_is_asked_of_a_killed_back_end_waits_until_it_is_back()
    {
        var killed = new TaskCompletionSource();
        var back = new TaskCompletionSource<BackendProblem>();
        var searches = 0;
        using var keeper = new BackendKeeper(
            _ => ++searches == 1 ? Task.FromResult(BackendProblem.None) : back.Task,
            () => searches == 1 ? killed.Task : new TaskCompletionSource().Task
        );
        // Whoever begins hears at once that it isn't there yet.
        Assert.False(await keeper.WhenFound());
        keeper.Begin();
        while (!await keeper.WhenFound())
            await Task.Yield();
        killed.SetResult();
        while (keeper.IsFound)
            await Task.Yield();
        var asked = keeper.WhenFound();
        Assert.False(asked.IsCompleted);
        back.SetResult(BackendProblem.None);
        Assert.True(await asked);
    }

    [Fact]
    public async Task A_back_end_that_was_found_again_is_watched_once()
    {
        var ends = new List<TaskCompletionSource>();
        var watched = 0;
        using var line = new DeadLine(() => watched = ends.Count);
        using var keeper = new BackendKeeper(
            static _ => Task.FromResult(BackendProblem.None),
            () =>
            {
                ends.Add(new TaskCompletionSource());
                return ends[^1].Task;
            }
        );
        keeper.Begin();
        keeper.Watch(line);
        while (watched < 2)
        {
            line.Tell();
            await Task.Yield();
        }
        while (!keeper.IsFound)
            await Task.Yield();
        ends[0].SetResult();
        Assert.True(keeper.IsFound);
    }

    /// <param name="onCheck">Called when it is to be checked again.</param>
    private sealed class DeadLine(Action onCheck) : NetStatusBase
    {
        public override event EventHandler? StatusChanged;

        public override bool IsOnline => false;

        public void Tell() => StatusChanged?.Invoke(this, EventArgs.Empty);

        public override Task<bool> WaitForFirstCheck() => Task.FromResult(true);

        public override void StartPeriodicCheck() => onCheck();

        public override void StopPeriodicCheck() { }

        protected override void Dispose(bool disposing) { }
    }
}
