/*
 * Makes attempts at fetching one batch entry and records the outcome in its state. Fetch skips
 * obsolete files and otherwise calls RunPipeline, which checks what is already on the device,
 * copies the rest from the app's own files or the content server through the rate limiter into a
 * pipeline, and reads the result again. The pipeline's hash then decides between Present and
 * FailedToFetch. Leftovers are sorted last: partial data stays for the next attempt, while corrupt
 * or empty files go.
 */
namespace Brisko.DLC;

/// <summary>Gets one file to its place. What an attempt received is where the next one goes on.</summary>
public class BatchEntryFetcher : IDisposable
{
    /// <summary>
    /// One for the fetcher's life; each attempt puts its own pipeline behind it, and Fetch takes
    /// that away again.
    /// </summary>
    private readonly RateLimiterStream _rateLimiter = new();
    private bool _disposed;

    public BatchEntryFetcher(DlcFrameworkConfig config, BatchEntry entry)
    {
        ArgumentNullException.ThrowIfNull(config);
        ArgumentNullException.ThrowIfNull(entry);
        Config = config;
        Entry = entry;
    }

    public DlcFrameworkConfig Config { get; }

    public BatchEntry Entry { get; }

    /// <summary>The entry's state tells the outcome, also when an error is thrown.</summary>
    public virtual void Fetch(StreamCopyArgs streamCopyArgs)
    {
        ObjectDisposedException.ThrowIf(_disposed, this);
        Trace("BatchEntryFetcher.Fetch({0})", Entry.File.Path);
        Entry.FetchException = null;
        Entry.State = BatchEntryState.Pending;
        try
        {
            if (Entry.File.PublishLocation == PublishLocation.Obsolete)
            {
                Trace("BatchEntryFetcher.Fetch ignored obsolete file: {0}", Entry.File.Path);
                Entry.State = BatchEntryState.Obsolete;
            }
            else
                RunPipeline(streamCopyArgs);
        }
        catch (Exception e)
        {
            // An AsyncControlException ends up here too, so a suspended transfer is also left as
            // FailedToFetch. The error goes on to the caller, who chooses whether to try again.
            Entry.FetchException = e;
            Entry.State = BatchEntryState.FailedToFetch;
            throw;
        }
        finally
        {
            // The attempt's pipeline is disposed by now, and the limiter would otherwise hold on
            // to it until the next one.
            _rateLimiter.Stream = null;
        }
    }

    public void Dispose()
    {
        Dispose(true);
        GC.SuppressFinalize(this);
    }

    /// <summary>
    /// An AsyncControlException passes by the catch block with the state still Pending and corrupt
    /// still false, so the cleanup keeps partial data and deletes at most an empty compressed file.
    /// </summary>
    protected virtual void RunPipeline(StreamCopyArgs streamCopyArgs)
    {
        Trace("BatchEntryFetcher.RunPipeline for: {0}", Entry.File.Path);
        var corrupt = false;
        try
        {
            // False means that the local files were enough, so nothing was written that needs a
            // second reading.
            if (Transfer(streamCopyArgs))
                ReverifyIfApplicable(streamCopyArgs);
            if (Entry.Pipeline!.HasValidHash)
            {
                Trace("{0}: Pipeline complete with valid hash.", Entry);
                Entry.State = BatchEntryState.Present;
            }
            else
            {
                Config.Logger?.ErrorParams("{0}: Pipeline complete with INVALID HASH!", Entry);
                Entry.State = BatchEntryState.FailedToFetch;
                var progress = Entry.Pipeline.GetProgress();
                // All bytes with a wrong hash cannot be mended by resuming: 1000 of 1000 is
                // corrupt and gets deleted, 600 of 1000 is kept to go on from.
                corrupt = progress.ReceivedBytes >= progress.ExpectedBytes;
            }
        }
        catch (Exception e) when (e is not AsyncControlException)
        {
            if (Config.ShouldLogErrors())
                Config.Logger?.ErrorParams("{0}: RunPipeline encountered an exception; {1}", Entry, e);
            Entry.State = BatchEntryState.FailedToFetch;
            // Set before the disk check, which may throw in its turn; the cleanup in the finally
            // block needs it.
            corrupt = e is InvalidDataException;
            ThrowIfDiskIsFull(e);
            throw;
        }
        finally
        {
            DeleteWhatIsOfNoUse(corrupt);
        }
    }

    /// <summary>Reads again what was written, which is what will be used.</summary>
    protected virtual void ReverifyIfApplicable(StreamCopyArgs streamCopyArgs)
    {
        if (Entry.Pipeline is not { HasValidHash: true, CanCheckLocalFiles: true })
            return;
        using var pipeline = Config.PipelineFactory.CreatePipeline(Entry);
        Trace("Reverifying written data for: {0}", Entry.File.Path);
        var valid = pipeline.CheckLocalFiles(streamCopyArgs, forceVerify: true);
        // Only now, or the player would see the progress start over.
        Entry.Pipeline = pipeline;
        Trace(
            valid ? "Written data verified successfully for: {0}" : "Written data failed verification for: {0}",
            Entry.File.Path
        );
    }

    protected virtual void GetFileFromStreamingAssetsOrCDN(long resumePosition, StreamCopyArgs streamCopyArgs)
    {
        Trace(
            "BatchEntryFetcher.GetFileFromStreamingAssetsOrCDN for: {0}, resumePosition: {1}",
            Entry.File.Path,
            resumePosition
        );
        using var source = OpenSource();
        // With a resumePosition of 4096, a source that can seek goes on from there. One that can't
        // is read from its first byte, so the pipeline has to start over as well, or the two would
        // not line up.
        if (!TrySeek(source, resumePosition))
            Entry.Pipeline!.Reset();
        Trace("Transferring data...");
        StreamUtil.Copy(source, _rateLimiter, streamCopyArgs);
        Trace("Done.");
    }

    protected virtual void DeleteFile(FileRef fileRef, string reason)
    {
        if (!fileRef.Exists)
            return;
        try
        {
            fileRef.Delete();
            Trace("{0} deleted (reason: {1})", fileRef, reason);
        }
        catch (Exception e)
        {
            Config.Logger?.ErrorParams(
                "Failed to delete file: {0} (reason for attempted delete: {1}); {2}",
                fileRef,
                reason,
                e
            );
            // A failed deletion counts: the error reaches Fetch, which marks the entry
            // FailedToFetch even if its hash was valid.
            throw;
        }
    }

    protected virtual void Dispose(bool disposing)
    {
        _disposed = true;
        if (disposing)
            _rateLimiter.Dispose();
    }

    /// <returns>False when everything was there.</returns>
    private bool Transfer(StreamCopyArgs streamCopyArgs)
    {
        // Disposed on leaving, which is before ReverifyIfApplicable opens a second pipeline for
        // the same entry. Entry.Pipeline still points to it, for its hash and progress.
        using var pipeline = Config.PipelineFactory.CreatePipeline(Entry);
        Entry.Pipeline = pipeline;
        _rateLimiter.Stream = pipeline;
        if (pipeline.CheckLocalFilesAndPrepareToResume(out var resumePosition, streamCopyArgs))
            return false;
        GetFileFromStreamingAssetsOrCDN(resumePosition, streamCopyArgs);
        return true;
    }

    private Stream OpenSource()
    {
        // The packaged copy comes first and spares the download. With neither copy, the
        // NoDataSourceException ends FetchThread's attempts.
        if (Entry.StreamingAssetsFileRef is { Exists: true } packaged)
        {
            Trace("Using StreamingAssets: {0}", packaged);
            return packaged.OpenRead();
        }
        if (Entry.CdnFileRef is not { } remote)
            throw new NoDataSourceException($"No data source available for: {Entry.File.Path}");
        Trace("Using CDN: {0}", remote);
        return remote.OpenRead();
    }

    private bool TrySeek(Stream source, long position)
    {
        if (!source.CanSeek)
        {
            Trace("Stream does not support seeking; starting at the beginning of the file instead of resuming.");
            return false;
        }
        Trace("Stream may support seeking; attempting to seek to resumePosition ({0}).", position);
        try
        {
            source.Position = position;
            Trace("Seeking succeeded.");
            return true;
        }
        catch (SeekFailedException)
        {
            Trace("Seeking to resumePosition failed; starting at the beginning of the file instead of resuming.");
            return false;
        }
    }

    private void ThrowIfDiskIsFull(Exception reason)
    {
        if (Entry.UncompressedFileRef is not { } file)
            return;
        // Room for both forms, as the compressed one is deleted only after success. With sizes of
        // 100 and 40, 139 free bytes give an OutOfDiskSpaceException that carries the first error;
        // with 140 this returns and RunPipeline rethrows that error itself.
        var required = Entry.File.Size + Entry.File.CompressedSize;
        var free = file.FileSystem.GetFreeDiskSpace();
        if (free < required)
            throw new OutOfDiskSpaceException(
                required,
                free,
                $"Out of disk space while fetching {file}: {required} bytes required, {free} available.",
                reason
            );
    }

    /// <summary>Leaves nothing that could be taken for the file, and of its compressed form only what can be resumed.</summary>
    private void DeleteWhatIsOfNoUse(bool corrupt)
    {
        if (Entry.CompressedFileRef is { } compressed)
        {
            if (Entry.State == BatchEntryState.Present)
                DeleteFile(compressed, "Fetch succeeded; no longer need compressed file");
            else
                DeleteFailure(compressed, "compressed", corrupt);
        }
        // Corruption spares an uncompressed file whose pipeline reports a valid hash; a missing
        // pipeline counts as no valid hash.
        if (Entry.State == BatchEntryState.FailedToFetch && Entry.UncompressedFileRef is { } uncompressed)
            DeleteFailure(uncompressed, "uncompressed", corrupt && Entry.Pipeline?.HasValidHash != true);
    }

    private void DeleteFailure(FileRef file, string kind, bool corrupt)
    {
        if (corrupt)
            DeleteFile(file, $"Fetch failed and {kind} file is corrupt");
        else if (file.Exists && file.Length == 0)
            DeleteFile(file, $"Fetch failed and {kind} file is zero-length");
    }

    private void Trace(string format, params object?[] args) => Config.Logger?.TraceParams(format, args);
}
