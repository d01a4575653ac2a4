using Brisko.ObservableFramework;
using Lexaloo.Common.Observables;

namespace Lexaloo.Tests.Observables;

public class ObservableExtensionsTest
{
    [Fact]
    public async Task Code_waits_for_what_a_manager_publishes()
    {
        var isLoggedIn = new Observable<bool>(false);
        var player = new Observable<string?>();
        var loads = new ObservableHashSet<string> { "games", "friends" };
        Task[] steps =
        [
            isLoggedIn.WhenValueIsTrueAsync(),
            player.WhenValueIsNotNullAsync(),
            loads.WhenEmptyAsync(),
            isLoggedIn.WhenValueIsFalseAsync(),
        ];
        Assert.Equal([false, false, false, true], steps.Select(step => step.IsCompleted));

        isLoggedIn.Value = true;
        player.Value = "Ada";
        loads.Remove("games");
        Assert.Equal([true, true, false, true], steps.Select(step => step.IsCompleted));

        loads.Clear();
        await Task.WhenAll(steps);
    }

    [Fact]
    public async Task A_wait_ends_with_the_value_that_ended_it()
    {
        var counter = new Observable<int>(3);
        var reached = counter.WhenCounterReached(5);
        var even = counter.WhenValueIsAsync(value => value % 2 == 0);

        counter.Value = 4;
        Assert.False(reached.IsCompleted);
        counter.Value = 7;
        counter.Value = 9;

        Assert.Equal((4, 7, 9), (await even, await reached, await counter.WhenCounterReached(5)));
    }

    [Fact]
    public void A_class_ends_the_listeners_in_its_fields()
    {
        var coins = new Observable<int>(1);
        var heard = 0;
        var action = new DataFlowAction(() => heard++, invokeNow: false, coins);
        var sum = new DataFlowFunc<int>(() => coins.Value + 1, coins);
        var twice = sum;

        DataFlowUtils.DisposeFlowAction(ref action);
        DataFlowUtils.DisposeFlowAction(ref action);
        DataFlowUtils.DisposeFlowFunc(ref sum);
        coins.Value = 5;

        Assert.Equal((null, null, 0, 2), (action, sum, heard, twice.Value));
        Assert.True(DataFlowUtils.Dispose(twice));
        Assert.False(DataFlowUtils.Dispose(null));
    }
}
