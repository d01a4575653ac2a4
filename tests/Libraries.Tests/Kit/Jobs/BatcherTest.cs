/*
 * Checks how Batcher collects jobs and hands them to a runner in batches. Time and heartbeat are
 * driven by hand: a test adds jobs, advances _time and calls Pump, and the batcher looks at its
 * queue on that beat. The runner made by Create only records each batch with its finish callback,
 * so a batch keeps its place until the test finishes it. Jobs that are given up arrive in _dropped
 * with their cause.
 */
using Brisko.Core.Util;

namespace Lexaloo.Tests.Kit;

public class BatcherTest
{
    private readonly ManualTime _time = new();
    private readonly ManualHeartBeat _heartBeat = new();
    /// <summary>
    /// Finish ends the batch and tells whether its jobs are to be tried again. Calling it is left
    /// to the test.
    /// </summary>
    private readonly List<(int[] Jobs, Action<BatchRetryType> Finish)> _batches = [];
    private readonly List<string> _dropped = [];

    private int[][] Sent => [.. _batches.Select(batch => batch.Jobs)];

    [Fact]
    public void Jobs_leave_together_when_the_interval_is_over()
    {
        var batcher = Create(new BatcherSettings(interval: 5));

        // The first job needn't wait.
        batcher.Add(0);
        _heartBeat.Pump();
        batcher.Add([1, 2]);
        // At 4.9 seconds the interval of 5 isn't over, so 1 and 2 stay queued and job 3 can still
        // join them.
        _time.Advance(TimeSpan.FromSeconds(4.9));
        _heartBeat.Pump();
        batcher.Add(3);
        Assert.Equal(
            [
                [0],
            ],
            Sent
        );

        _time.Advance(TimeSpan.FromSeconds(0.1));
        _heartBeat.Pump();

        Assert.Equal(
            [
                [0],
                [1, 2, 3],
            ],
            Sent
        );
    }

    [Fact]
    public void Full_batches_leave_at_once_as_far_as_there_are_free_places()
    {
        var batcher = Create(new BatcherSettings(maxBatchSize: 2, maxConcurrentBatches: 3));
        // Seven jobs make three full batches for three places, and job 6 stays behind.
        batcher.Add(Enumerable.Range(0, 7));

        _heartBeat.Pump();
        Assert.Equal(
            [
                [0, 1],
                [2, 3],
                [4, 5],
            ],
            Sent
        );

        // No batch has finished, so there is no free place.
        _heartBeat.Pump();
        Assert.Equal(3, _batches.Count);

        _batches[1].Finish(BatchRetryType.None);
        // Finishing twice must free one place only. With two free, [8, 9] would leave as well and
        // the count would be 5.
        _batches[1].Finish(BatchRetryType.None);
        batcher.Add([7, 8, 9]);
        _heartBeat.Pump();
        Assert.Equal([6, 7], Sent[3]);
        Assert.Equal(4, _batches.Count);
    }

    [Fact]
    public void A_job_is_tried_again_as_often_as_allowed()
    {
        // One first try, three counted retries and one uncounted retry make five batches. The
        // counted failure of the fifth drops the job, and the sixth round finds nothing to send.
        var batcher = Create(new BatcherSettings(maxRetries: 3));
        batcher.Add([1]);
        for (var attempt = 0; attempt < 6; attempt++)
        {
            batcher.SendBatchImmediately();
            // A try that doesn't count in between.
            if (_batches.Count > attempt)
                _batches[attempt].Finish(attempt == 1 ? BatchRetryType.UncountedRetry : BatchRetryType.CountedRetry);
        }

        Assert.Equal(5, _batches.Count);
        Assert.Equal(["1 MaxRetriesReached "], _dropped);
    }

    [Fact]
    public void A_runner_may_finish_before_it_returns()
    {
        var runs = new List<int>();
        var batcher = new Batcher<int>(
            _heartBeat,
            (jobs, finished) =>
            {
                // The runner calls finished before it returns, so the only place is free again and
                // job 2 can leave on the same beat. The value true asks for a counted retry.
                runs.AddRange(jobs);
                finished(true);
            },
            new BatcherSettings(maxBatchSize: 1, maxConcurrentBatches: 1, maxRetries: 1),
            _time
        );
        batcher.Add([1, 2]);

        // What comes back waits for the next pass.
        _heartBeat.Pump();
        Assert.Equal([1, 2], runs);
        // The first of these beats uses up the single retry of each job, and the next one finds
        // nothing more to run.
        _heartBeat.Pump();
        _heartBeat.Pump();
        Assert.Equal([1, 2, 1, 2], runs);
    }

    [Fact]
    public void The_oldest_jobs_make_room_for_new_ones()
    {
        var batcher = Create(new BatcherSettings(maxQueuedJobs: 3));
        // Five jobs for three places in the queue: 1 and 2, the oldest, are dropped and reported.
        batcher.Add(Enumerable.Range(1, 5));
        _heartBeat.Pump();

        Assert.Equal(["1 QueueSizeExceeded ", "2 QueueSizeExceeded "], _dropped);
        Assert.Equal(
            [
                [3, 4, 5],
            ],
            Sent
        );
    }

    [Fact]
    public void Jobs_can_be_held_back_before_they_leave()
    {
        var batcher = Create(new BatcherSettings(maxBatchSize: 2));
        // Handlers see a batch after it is formed. Canceled jobs leave gaps that aren't filled:
        // [1, 2] vanishes, [3, 4] shrinks to [4], and 5 leaves on its own.
        batcher.OnBeforeBatch += (_, batch) =>
        {
            foreach (var job in batch.Jobs.Where(job => job.Job < 4))
                (job.IsCanceled, job.CancelReason) = (true, "old");
        };
        batcher.Add(Enumerable.Range(1, 5));
        _heartBeat.Pump();

        Assert.Equal(["1 Canceled old", "2 Canceled old", "3 Canceled old"], _dropped);
        Assert.Equal(
            [
                [4],
                [5],
            ],
            Sent
        );
    }

    [Fact]
    public void A_paused_batcher_sends_only_when_told_to()
    {
        var batcher = Create(new BatcherSettings());
        batcher.Pause();
        batcher.Add(1);
        _heartBeat.Pump();
        Assert.Empty(_batches);

        // An explicit send works in spite of the pause, which only silences the heartbeat.
        batcher.SendBatchImmediately();
        batcher.Resume();
        batcher.Add(2);
        _time.Advance(TimeSpan.FromSeconds(5));
        _heartBeat.Pump();
        Assert.Equal(
            [
                [1],
                [2],
            ],
            Sent
        );
    }

    [Fact]
    public void On_demand_a_lone_job_waits_a_whole_interval()
    {
        var batcher = Create(new BatcherSettings(interval: 5, resetTimerOnNewBatch: true));
        // Idle time doesn't count with resetTimerOnNewBatch. Job 1 starts the interval at second
        // 60, job 2 at 64 doesn't restart it, and both leave at 65.
        _time.Advance(TimeSpan.FromSeconds(60));
        batcher.Add(1);
        _time.Advance(TimeSpan.FromSeconds(4));
        batcher.Add(2);
        _heartBeat.Pump();
        Assert.Empty(_batches);

        _time.Advance(TimeSpan.FromSeconds(1));
        _heartBeat.Pump();
        Assert.Equal(
            [
                [1, 2],
            ],
            Sent
        );
    }

    [Fact]
    public void A_runner_that_fails_loses_no_job()
    {
        var attempts = 0;
        // The parameter types of the lambda are spelled out to choose the constructor that takes
        // Action<bool>, as a body that only throws would fit either one.
        var batcher = new Batcher<int>(
            _heartBeat,
            (IReadOnlyList<int> _, Action<bool> _) =>
            {
                attempts++;
                throw new IOException("offline");
            },
            new BatcherSettings(maxRetries: 2),
            _time
        );
        batcher.OnJobDropped += (_, job) => _dropped.Add($"{job.Job} {job.Cause}");
        batcher.Add(1);
        for (var i = 0; i < 5; i++)
        {
            // Five seconds are enough for the default interval, so each beat may send again.
            _time.Advance(TimeSpan.FromSeconds(5));
            _heartBeat.Pump();
        }

        // An exception from the runner counts as a failed try: one first try and two retries.
        Assert.Equal(3, attempts);
        Assert.Equal(["1 MaxRetriesReached"], _dropped);
    }

    [Fact]
    public void After_its_end_a_batcher_takes_and_sends_nothing()
    {
        var batcher = Create(new BatcherSettings());
        batcher.Add(1);
        batcher.SendBatchImmediately();
        batcher.Add(2);
        batcher.Dispose();
        batcher.Add(3);
        batcher.SendBatchImmediately();
        _heartBeat.Pump();
        // Job 1 was under way when the batcher ended. Its retry isn't possible any more, so even
        // an uncounted one is reported as MaxRetriesReached. Jobs 2 and 3 are neither sent nor
        // reported.
        _batches[0].Finish(BatchRetryType.UncountedRetry);

        Assert.Equal(
            [
                [1],
            ],
            Sent
        );
        Assert.Equal(["1 MaxRetriesReached "], _dropped);
        Assert.Equal(0, batcher.MaxBatchSize);
    }

    [Fact]
    public async Task No_job_is_lost_between_threads()
    {
        var sent = 0;
        var batcher = new Batcher<int>(
            _heartBeat,
            (jobs, finished) =>
                _ = Task.Run(() =>
                {
                    // Runners finish on pool threads at the same time, so the sum needs an atomic
                    // add.
                    Interlocked.Add(ref sent, jobs.Count);
                    finished(BatchRetryType.None);
                }),
            new BatcherSettings(maxBatchSize: 10, maxConcurrentBatches: 4),
            _time
        );

        var adding = Task.WhenAll(
            Enumerable
                .Range(0, 4)
                .Select(_ =>
                    Task.Run(() =>
                    {
                        for (var i = 0; i < 5000; i++)
                            batcher.Add(i);
                    })
                )
        );
        // Time stands still here, so this loop does all the sending. It goes on until the adders
        // are done and 4 * 5000 jobs have arrived.
        while (!adding.IsCompleted || Volatile.Read(ref sent) < 20_000)
        {
            batcher.SendBatchImmediately();
            await Task.Yield();
        }

        // A job sent twice would push the sum past the number added.
        Assert.Equal(20_000, sent);
    }

    private Batcher<int> Create(BatcherSettings settings)
    {
        var batcher = new Batcher<int>(
            _heartBeat,
            (IReadOnlyList<int> jobs, Action<BatchRetryType> finish) => _batches.Add(([.. jobs], finish)),
            settings,
            _time
        );
        // Without a cancel reason the text ends in a space, which the expected strings include.
        batcher.OnJobDropped += (_, job) => _dropped.Add($"{job.Job} {job.Cause} {job.CancelReason}");
        return batcher;
    }
}
