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
}
