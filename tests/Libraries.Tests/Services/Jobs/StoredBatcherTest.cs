/*
 * Checks that a batch is kept when its sender fails with an exception instead of answering, and
 * that it goes out with what is added later. There is no storage, so the jobs can only survive in
 * memory.
 */
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;

namespace Lexaloo.Tests.Services;

public sealed class StoredBatcherTest
{
    [Fact]
    public void What_a_sender_breaks_down_with_is_sent_again_with_all_that_comes_later()
    {
        using var expected = new RecordedLog();
        var isBroken = true;
        var sent = new List<string>();
        using var batcher = new StoredBatcher<string>(
            new BatcherSettings(),
            new ManualHeartBeat(),
            storage: null,
            jobs =>
            {
                if (isBroken)
                    return Task.FromException<bool>(new IOException("The disk is full."));
                sent.AddRange(jobs);
                return Task.FromResult(true);
            }
        )
        {
            IsOpen = true,
        };
        batcher.Add("first");
        batcher.SendNow();
        isBroken = false;
        batcher.Add("later");
        batcher.SendNow();
        // Sorted, because only the presence of both jobs matters, each exactly once.
        Assert.Equal(["first", "later"], sent.Order());
    }
}
