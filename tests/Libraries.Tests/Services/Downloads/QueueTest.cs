/*
 * Checks the order in which the queue hands out files and when it regards a batch as complete. The
 * tests play the worker: they dequeue an item, then give it back with InterruptWorkItem or finish
 * it with MarkWorkItemComplete. Nothing is downloaded, so an entry's state is set by hand where it
 * matters.
 */
using Brisko.DLC;

namespace Lexaloo.Tests.Services.Downloads;

public class QueueTest
{
    private static readonly BatchSystemConfig Config = new(null);

    private readonly Device _device = new(null, null);
    private readonly MultiBatchWorkQueue _queue = new(Config);

    [Fact]
    public void The_most_urgent_batch_is_worked_on_first()
    {
        _queue.AddBatch(CreateBatch("low", 100, "a", "b"));
        var started = _queue.DequeueWorkItem()!;
        Assert.Equal("a", started.BatchEntry.File.Path);

        Assert.True(_queue.AddBatch(CreateBatch("high", 1000, "c", "d")));
        // Suspend is only a request to whoever works on the item. It returns to the queue with the
        // next call.
        Assert.Equal(AsyncControlState.Suspend, started.AsyncControlHandle.State);
        started.Queue.InterruptWorkItem(started);

        // The interrupted "a" goes behind "b", which hadn't been started.
        Assert.Equal(["c", "d", "b", "a"], TakeAll());
    }

    [Fact]
    public void A_batch_that_becomes_urgent_overtakes_the_others()
    {
        var (first, second) = (CreateBatch("first", 5, "a", "b"), CreateBatch("second", 0, "c"));
        _queue.AddBatch(first);
        _queue.AddBatch(second);
        var started = _queue.DequeueWorkItem()!;

        second.SetPriorityAndReschedule(5);
        // An equal priority of 5 doesn't interrupt running work; only a higher one does. Since "a"
        // isn't handed back, it is missing from the rest below.
        Assert.Equal(AsyncControlState.Run, started.AsyncControlHandle.State);
        second.SetPriorityAndReschedule(6);
        Assert.Equal(AsyncControlState.Suspend, started.AsyncControlHandle.State);

        Assert.Equal(["c", "b"], TakeAll());
    }

    [Fact]
    public void A_batch_is_complete_when_its_last_file_is_done()
    {
        var batch = CreateBatch("batch", 0, "a", "b");
        _queue.AddBatch(batch);
        var (a, b) = (_queue.DequeueWorkItem()!, _queue.DequeueWorkItem()!);
        (a.BatchEntry.State, b.BatchEntry.State) = (BatchEntryState.Present, BatchEntryState.FailedToFetch);

        // An interrupted item is open again. Finishing "b" therefore can't complete the batch
        // until "a" has been taken once more and finished.
        a.Queue.InterruptWorkItem(a);
        b.Queue.MarkWorkItemComplete(b);
        Assert.NotEqual(BatchState.Complete, batch.State);
        a = _queue.DequeueWorkItem()!;
        a.Queue.MarkWorkItemComplete(a);

        // One failed file is enough to mark the whole batch as faulty, though it still counts as
        // complete. After that it takes no more files.
        Assert.Equal((BatchState.Complete, true), (batch.State, batch.EncounteredErrors));
        Assert.Contains("error: Batch FAILED: batch", _device.Log.Lines);
        Assert.Null(_queue.DequeueWorkItem());
        Assert.Throws<InvalidOperationException>(() => batch.AddFile(new ManifestGroup(), new ManifestFile(), null));
    }

    [Fact]
    public void An_empty_batch_is_complete_at_once_and_a_removed_one_is_left_alone()
    {
        var (empty, removed) = (CreateBatch("empty", 0), CreateBatch("removed", 0, "a"));

        _queue.AddBatch(empty);
        _queue.AddBatch(removed);

        // With no file to wait for, adding the batch completes it without any dequeuing.
        Assert.Equal((BatchState.Complete, false), (empty.State, empty.EncounteredErrors));
        Assert.True(_queue.RemoveBatch(removed));
        Assert.False(_queue.RemoveBatch(removed));
        Assert.False(_queue.HasWorkItemsAvailable);
    }

    private Batch CreateBatch(string name, int priority, params string[] paths)
    {
        var batch = new Batch(_device.Config, name);
        batch.SetPriorityAndReschedule(priority);
        batch.AddGroup(new ManifestGroup { Files = [.. paths.Select(path => new ManifestFile { Path = path })] }, null);
        return batch;
    }

    /// <summary>
    /// Takes items without finishing or returning them, one for each step of the enumeration, so it
    /// empties the queue only if it is read to its end.
    /// </summary>
    private IEnumerable<string?> TakeAll()
    {
        while (_queue.DequeueWorkItem() is { } item)
            yield return item.BatchEntry.File.Path;
    }
}
