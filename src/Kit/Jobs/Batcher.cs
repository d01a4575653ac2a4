/*
 * Collects jobs in a queue and passes them on in batches. Add puts them in through Enqueue; a
 * heartbeat or SendBatchImmediately starts a pass in ProcessQueue, which takes batch after batch,
 * offers it to OnBeforeBatch and gives what remains to the delegate. The delegate's callback frees
 * the batch's place and may put its jobs back in the queue. The lock covers the queue and the
 * state of the pass, but isn't held while handlers or the delegate run.
 */
using Brisko.Core.ErrorHandling;
using Brisko.Core.QLogger;

namespace Brisko.Core.Util;

/// <summary>
/// Queues jobs and hands them in batches to whoever runs them: as soon as a batch is full, or when the interval is over.
/// Looks at the queue on each heartbeat; jobs may come from any thread.
/// </summary>
public sealed class Batcher<TJob> : IDisposable
{
    private readonly IHeartBeat _heartBeat;
    private readonly RunJobRetryTypeDelegate<TJob> _runJob;
    private readonly BatcherSettings _settings;
    private readonly TimeProvider _time;
    /// <summary>
    /// Batches handed over and not yet called back. Only the one pass under way raises it, so the
    /// limit checked in TakeBatch can't be overrun; callbacks lower it from any thread, hence
    /// Interlocked.
    /// </summary>
    private int _numRunning;
    private bool _disposed;

    // Guards everything below.
    private readonly Lock _sync = new();
    private readonly Queue<QueuedJob> _queuedJobs = new();
    private bool _isUpdating;

    // How many jobs at the head of the queue belong to the pass that is under way: later ones wait for the next.
    private int _jobsOfPass;

    // When the interval began; null when it is over.
    private long? _intervalStart;

    public Batcher(
        IHeartBeat heartBeat,
        RunJobRetryTypeDelegate<TJob> runJob,
        BatcherSettings? settings = null,
        TimeProvider? time = null
    )
    {
        _heartBeat = heartBeat;
        _runJob = runJob;
        _settings = settings ?? new BatcherSettings();
        _time = time ?? TimeUtil.Clock;
        if (Preconditions.NotNull(heartBeat, "heartBeat") & Preconditions.NotNull(runJob, "runJob"))
            heartBeat.HeartBeat += Update;
    }

    public Batcher(
        IHeartBeat heartBeat,
        RunJobRetryDelegate<TJob> runJob,
        BatcherSettings? settings = null,
        TimeProvider? time = null
    )
        : this(
            heartBeat,
            (jobs, callback) =>
                runJob(jobs, retry => callback(retry ? BatchRetryType.CountedRetry : BatchRetryType.None)),
            settings,
            time
        ) { }

    /// <summary>A job was given up. Raised where that happened.</summary>
    public event EventHandler<JobDroppedEventArgs<TJob>>? OnJobDropped;

    /// <summary>A batch is about to leave; its jobs can still be canceled.</summary>
    public event EventHandler<JobBatchEventArgs<TJob>>? OnBeforeBatch;

    public int MaxQueuedJobs => IsUsable() ? _settings.MaxQueuedJobs : 0;

    public int MaxConcurrentBatches => IsUsable() ? _settings.MaxConcurrentBatches : 0;

    public int MaxBatchSize => IsUsable() ? _settings.MaxBatchSize : 0;

    public int MaxRetries => IsUsable() ? _settings.MaxRetries : 0;

    public TimeSpan IntervalTimeSpan
    {
        get => IsUsable() ? _settings.IntervalTimeSpan : TimeSpan.Zero;
        set
        {
            // Writes to the settings object itself, so others who hold it see the change. A
            // negative value leaves the old one in place.
            if (IsUsable() & Preconditions.True(value >= TimeSpan.Zero, "value >= TimeSpan.Zero"))
                _settings.IntervalTimeSpan = value;
        }
    }

    /// <summary>While paused, jobs are queued but leave only when told to.</summary>
    public bool IsPaused { get; private set; }

    /// <summary>
    /// Takes hold within a pass too: one begun by a heartbeat stops before its next batch.
    /// </summary>
    public void Pause() => IsPaused = true;

    public void Resume() => IsPaused = false;

    public void Add(TJob job)
    {
        if (IsUsable())
            Enqueue([new QueuedJob(job)]);
    }

    public void Add(IEnumerable<TJob> jobs)
    {
        if (IsUsable() & Preconditions.NotNull(jobs, "jobs"))
            Enqueue([.. jobs.Select(job => new QueuedJob(job))]);
    }

    /// <summary>Sends what is queued without waiting for the interval, even while paused.</summary>
    public void SendBatchImmediately()
    {
        if (!IsUsable())
            return;
        // Makes the interval count as over. If a pass is under way or too many batches are
        // running, ProcessQueue does nothing now, but a later heartbeat finds the jobs due.
        lock (_sync)
            _intervalStart = null;
        ProcessQueue(ignorePaused: true);
    }

    /// <summary>Jobs still queued are neither sent nor reported.</summary>
    public void Dispose()
    {
        if (_disposed)
            return;
        // Batches on their way may still call back; jobs they want to retry are then dropped and
        // reported.
        _heartBeat.HeartBeat -= Update;
        _disposed = true;
    }

    private bool IsUsable() => Preconditions.False(_disposed, "disposed");

    private void Update()
    {
        if (IsUsable() && !IsPaused)
            ProcessQueue(ignorePaused: false);
    }

    private void Enqueue(ReadOnlySpan<QueuedJob> jobs)
    {
        List<QueuedJob>? dropped = null;
        lock (_sync)
        {
            foreach (var job in jobs)
            {
                // With an interval of 5 seconds, the last pass at 0 and a lone job at 7, the job
                // waits until 12; without the setting it leaves with the next heartbeat.
                if (_queuedJobs.Count == 0 && _settings.ResetTimerOnNewBatch)
                    _intervalStart = _time.GetTimestamp();
                // With a limit of 3, a fourth job pushes out the first. Even a limit of 0 lets one
                // job stay.
                while (_queuedJobs.Count > 0 && _queuedJobs.Count >= _settings.MaxQueuedJobs)
                {
                    (dropped ??= []).Add(_queuedJobs.Dequeue());
                    // A job dropped from the head belonged to the pass, which would otherwise take
                    // a newer one in its place.
                    _jobsOfPass = Math.Max(_jobsOfPass - 1, 0);
                }
                _queuedJobs.Enqueue(job);
            }
        }
        foreach (var job in dropped ?? [])
            ReportDropped(job, JobDroppedCause.QueueSizeExceeded);
    }

    private void ProcessQueue(bool ignorePaused)
    {
        lock (_sync)
        {
            if (_isUpdating || !IsBatchDue())
                return;
            _isUpdating = true;
            // Jobs that come back during the pass stay out of it; else a delegate that calls back
            // at once with UncountedRetry would keep it going forever. With a batch size of 2000,
            // a pass over 4500 jobs sends 2000, 2000 and 500.
            _jobsOfPass = _queuedJobs.Count;
            _intervalStart = _time.GetTimestamp();
        }
        try
        {
            while ((ignorePaused || !IsPaused) && TakeBatch() is { Count: > 0 } batch)
                if (WithoutCanceled(batch) is { Count: > 0 } remaining)
                    RunBatch(remaining);
        }
        finally
        {
            // Needed after a throwing delegate too, or no later pass could start. Jobs not yet
            // taken stay queued.
            lock (_sync)
            {
                _isUpdating = false;
                _jobsOfPass = 0;
            }
        }
    }

    /// <summary>
    /// Call it with the lock held. A full batch needn't wait for the interval, but it does need a
    /// free place.
    /// </summary>
    private bool IsBatchDue() =>
        _queuedJobs.Count > 0
        && _numRunning < _settings.MaxConcurrentBatches
        && (
            _queuedJobs.Count >= _settings.MaxBatchSize
            || _intervalStart is not { } start
            || _time.GetElapsedTime(start) >= _settings.IntervalTimeSpan
        );

    private List<QueuedJob> TakeBatch()
    {
        var batch = new List<QueuedJob>();
        lock (_sync)
        {
            // Without a free place the batch stays empty, which ends the pass. A batch size below
            // 1 counts as 1, or nothing would ever leave.
            if (_numRunning < _settings.MaxConcurrentBatches)
                while (_jobsOfPass > 0 && batch.Count < Math.Max(_settings.MaxBatchSize, 1))
                {
                    batch.Add(_queuedJobs.Dequeue());
                    _jobsOfPass--;
                }
        }
        return batch;
    }

    private List<QueuedJob> WithoutCanceled(List<QueuedJob> batch)
    {
        if (OnBeforeBatch == null)
            return batch;

        var jobs = batch.ConvertAll(queued => new CancelableJob<TJob>(queued.Job));
        EventsUtil.SafeInvoke(OnBeforeBatch, Log<Batcher<TJob>>.Instance, this, new JobBatchEventArgs<TJob>(jobs));

        var remaining = new List<QueuedJob>();
        for (var i = 0; i < jobs.Count; i++)
            if (jobs[i].IsCanceled)
                ReportDropped(batch[i], JobDroppedCause.Canceled, jobs[i].CancelReason);
            else
                remaining.Add(batch[i]);
        return remaining;
    }

    private void RunBatch(List<QueuedJob> batch)
    {
        // Comes before the call, as the delegate may call back before it returns.
        Interlocked.Increment(ref _numRunning);
        var isFinished = false;
        try
        {
            _runJob(batch.ConvertAll(queued => queued.Job), Finish);
        }
        catch
        {
            // Nobody else will call back for a batch that never started.
            Finish(BatchRetryType.CountedRetry);
            throw;
        }

        void Finish(BatchRetryType retry)
        {
            // Only the first call counts: a delegate that calls back and then throws leads here
            // twice, which would otherwise free two places and could queue the jobs twice.
            if (Interlocked.Exchange(ref isFinished, true))
                return;
            if (retry != BatchRetryType.None)
                QueueAgain(batch, isCounted: retry == BatchRetryType.CountedRetry);
            Interlocked.Decrement(ref _numRunning);
        }
    }

    private void QueueAgain(List<QueuedJob> batch, bool isCounted)
    {
        foreach (var queued in batch)
        {
            // Nobody sends the jobs of a disposed batcher any more.
            if (_disposed || (isCounted && queued.Retries >= _settings.MaxRetries))
            {
                ReportDropped(queued, JobDroppedCause.MaxRetriesReached);
                continue;
            }
            // The same object goes back into the queue, so the count lasts. With MaxRetries at 3
            // and counted retries only, a job runs at most four times, with Retries at 0, 1, 2 and
            // 3.
            if (isCounted)
                queued.Retries++;
            Enqueue([queued]);
        }
    }

    private void ReportDropped(QueuedJob queued, JobDroppedCause cause, string? cancelReason = null) =>
        EventsUtil.SafeInvoke(
            OnJobDropped,
            Log<Batcher<TJob>>.Instance,
            this,
            new JobDroppedEventArgs<TJob>(queued.Job, cause, cancelReason)
        );

    private sealed class QueuedJob(TJob job)
    {
        public TJob Job { get; } = job;

        public int Retries { get; set; }
    }
}
