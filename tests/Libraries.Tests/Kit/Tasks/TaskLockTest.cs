/*
 * Checks that TaskLock starts asynchronous operations one at a time, in the order they are handed
 * in. Each test holds an operation open with a TaskCompletionSource, so the test itself decides
 * when it ends. Starts are noted in a list that is read without waiting, so the next operation has
 * to start within the call that ends the one before it.
 */
using Brisko.Core.Tasks;

namespace Lexaloo.Tests.Kit;

public class TaskLockTest
{
    [Fact]
    public void Operations_start_one_after_another()
    {
        var taskLock = new TaskLock();
        var started = new List<int>();
        TaskCompletionSource<int>[] operations = [new(), new(), new()];
        var results = operations
            .Select(
                (operation, i) =>
                    taskLock.Lock(() =>
                    {
                        started.Add(i);
                        return operation.Task;
                    })
            )
            .ToArray();

        operations[2].SetResult(2);
        operations[1].SetException(new IOException("disk"));
        Assert.Equal([0], started);
        Assert.DoesNotContain(results, result => result.IsCompleted);

        // The other two tasks have already ended, so ending the first lets both run through at
        // once. The failure of the second stays in its own result.
        operations[0].SetResult(0);
        Assert.Equal([0, 1, 2], started);
        Assert.Equal([true, false, true], results.Select(result => result.IsCompletedSuccessfully));
    }

    [Fact]
    public async Task An_operation_that_fails_to_start_does_not_hold_up_the_next()
    {
        var taskLock = new TaskLock();

        var broken = taskLock.Lock<int>(() => throw new IOException("disk"));

        Assert.Equal(7, await taskLock.Lock(() => Task.FromResult(7)));
        await Assert.ThrowsAsync<IOException>(() => broken);
    }

    [Fact]
    public void An_operation_that_a_running_one_asks_for_waits_its_turn()
    {
        var taskLock = new TaskLock();
        var outer = new TaskCompletionSource<int>();
        var started = new List<string>();

        taskLock.Lock(() =>
        {
            // Asked for while the outer operation runs, this must return without running its
            // action, or "inner" would stand before "outer".
            taskLock.Lock(() =>
            {
                started.Add("inner");
                return Task.FromResult(0);
            });
            started.Add("outer");
            return outer.Task;
        });
        Assert.Equal(["outer"], started);

        outer.SetResult(0);
        Assert.Equal(["outer", "inner"], started);
    }
}
