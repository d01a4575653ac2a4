/*
 * Checks where a download goes on when the device already holds some of a file, and that the
 * pipeline's verdict matches the bytes on disk. The constructor publishes the same content plain
 * and compressed into a server folder and makes a batch entry for each. A test leaves a share of a
 * file with Put, then Complete lets the pipeline look at it and feeds it the rest. The batch isn't
 * queued here; tests drive the pipelines by hand. xUnit makes a new instance for each case, so
 * each starts with an empty folder.
 */
using Brisko.DLC;
using Quondle.DLC;

namespace Lexaloo.Tests.Services.Downloads;

public sealed class PipelineTest : IDisposable
{
    private readonly TempFolder _folder = new();
    private readonly byte[] _content = new byte[10_000];
    private readonly Device _device;
    private readonly BatchEntry _plain;
    private readonly BatchEntry _compressed;

    public PipelineTest()
    {
        // The first 5,000 bytes stay zero and pack well, the other 5,000 are random and hardly do.
        // The fixed seed gives the same content on each run.
        new Random(1).NextBytes(_content.AsSpan(_content.Length / 2));
        var server = _folder.Open("server");
        _device = CreateDevice();
        var publisher = new ContentPublisher(server, QuondleDLCInitHelper.CompressorFactory);
        var batch = new Batch(_device.Config, "batch");
        _plain = batch.AddFile(new ManifestGroup(), publisher.Publish("plain", _content, compress: false), null);
        _compressed = batch.AddFile(new ManifestGroup(), publisher.Publish("packed", _content, compress: true), null);
    }

    public void Dispose() => _folder.Dispose();

    /// <param name="held">How much of the file the device has; with a ! if its bytes are wrong.</param>
    /// <param name="resumed">From where on the rest is fetched; none if there is nothing to fetch.</param>
    [Theory]
    [InlineData("0%", 0)]
    [InlineData("40%", 40)]
    [InlineData("40%!", 40, false)]
    [InlineData("100%", null)]
    [InlineData("100%!", 0)]
    [InlineData("110%", 0)]
    public void A_file_goes_on_where_it_was_left(string held, int? resumed, bool valid = true)
    {
        // A part can't be judged alone, so a wrong 40% is continued and only the hash of the whole
        // gives it away at the end. A file of full length can be judged at once, and a wrong or
        // overlong one starts again from 0.
        Put(_plain.UncompressedFileRef!, _content, held);

        Assert.Equal((resumed, valid), Complete(_plain, _content));
    }

    [Theory]
    [InlineData("0%", "0%", 0)]
    [InlineData("70%", "40%", 40)]
    [InlineData("40%!", "40%", 40)]
    [InlineData("40%", "0%", 0)]
    [InlineData("40%", "40%!", 0)]
    [InlineData("40%", "100%", null)]
    [InlineData("40%", "100%!", 0)]
    [InlineData("100%", "40%", null)]
    [InlineData("100%!", "40%", 0)]
    public void A_compressed_file_goes_on_from_what_was_received(string held, string received, int? resumed)
    {
        // Positions count in compressed bytes here. What was received decides where to go on, and
        // the unpacked file is made anew from it: 70% held with 40% received goes on at 40.
        // Damaged compressed bytes show up while unpacking, so they lead back to 0. Nothing is
        // fetched if either form is whole and right.
        var source = File.ReadAllBytes(_compressed.CdnFileRef!.FullPath);
        Put(_compressed.UncompressedFileRef!, _content, held);
        Put(_compressed.CompressedFileRef!, source, received);

        Assert.Equal((resumed, true), Complete(_compressed, source));
    }

    [Fact]
    public void A_file_of_the_right_length_is_trusted_only_where_that_is_wanted()
    {
        // All 10,000 bytes are wrong and only the length fits. The pipeline calls them valid
        // without hashing, until forceVerify makes it look at the contents.
        Put(_plain.UncompressedFileRef!, _content, "100%!");
        _device.Config.PipelineFactory.SkipVerifyIfSizeMatches = true;
        using var pipeline = _device.Config.PipelineFactory.CreatePipeline(_plain);

        Assert.True(pipeline.CheckLocalFilesAndPrepareToResume(out _, default));
        Assert.Equal((true, "10000 of 10000"), (pipeline.HasValidHash, pipeline.GetProgress().ToString()));
        Assert.False(pipeline.CheckLocalFiles(default, forceVerify: true));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void More_than_was_promised_is_refused(bool isCompressed)
    {
        var entry = isCompressed ? _compressed : _plain;
        // Only the unpacked size is lowered, to half of what the server holds. The compressed size
        // stays as published, so the packed case has to hit the limit with what comes out of the
        // unpacking.
        entry.File.Size = 5000;
        using var pipeline = _device.Config.PipelineFactory.CreatePipeline(entry);
        pipeline.CheckLocalFilesAndPrepareToResume(out _, default);

        using var source = entry.CdnFileRef!.OpenRead();
        var error = Assert.Throws<InvalidDataException>(() => StreamUtil.Copy(source, pipeline, default));

        Assert.Equal("The source holds more than the 5000 bytes that were expected.", error.Message);
    }

    [Fact]
    public void A_file_is_fetched_whatever_was_left_of_its_compressed_form()
    {
        var source = File.ReadAllBytes(_compressed.CdnFileRef!.FullPath);
        byte[] asksForDictionary = [0x78, 0x3F, 0xED];
        byte[][] copies = [asksForDictionary, .. Damage.CopiesOf(source)];
        Parallel.For(0, copies.Length, i =>
        {
            // Each round has a disk folder of its own, because the rounds run at the same time and
            // write to the same relative paths. The server folder is shared and only read.
            var disk = _folder.Open($"disk {i}");
            var left = new FileRef(disk, _compressed.CompressedFileRef!.Path);
            var whole = new FileRef(disk, _compressed.UncompressedFileRef!.Path);
            // The stream is closed before the fetch starts, so that the device finds the complete
            // leftover and can open it.
            using (var file = left.Create())
                file.Write(copies[i]);

            Assert.False(new Device(disk, _folder.Open("server")).Fetch(_compressed.File).EncounteredErrors);

            Assert.Equal(_content, File.ReadAllBytes(whole.FullPath));
            // The compressed leftover has to be gone once the unpacked file is there.
            Assert.False(left.Exists);
        });
    }

    private Device CreateDevice() => new(_folder.Open("disk"), _folder.Open("server"));

    /// <summary>
    /// Of 10,000 bytes "40%!" writes 4,000, each inverted and so surely different from the right
    /// one. "110%" writes 11,000, the last 1,000 of them zeros, and "0%" leaves an empty file
    /// rather than none.
    /// </summary>
    private static void Put(FileRef file, byte[] content, string share)
    {
        var wrong = share.EndsWith('!');
        var held = new byte[content.Length * int.Parse(share.TrimEnd('!', '%')) / 100];
        content.AsSpan(0, Math.Min(held.Length, content.Length)).CopyTo(held);
        using var stream = file.Create();
        stream.Write(wrong ? [.. held.Select(value => (byte)~value)] : held);
    }

    /// <returns>Where the transfer went on, in percent, and whether the file is valid now.</returns>
    private (int?, bool) Complete(BatchEntry entry, byte[] source)
    {
        int? resumed = null;
        // The scope ends before the file is read below, so the comparison sees what is left after
        // disposal. If the check finds the file complete, nothing is written and the position
        // stays null.
        using (var pipeline = entry.Pipeline = _device.Config.PipelineFactory.CreatePipeline(entry))
            if (!pipeline.CheckLocalFilesAndPrepareToResume(out var position, default))
            {
                // Rounding makes up for Put, which cuts the share down to whole bytes when the
                // length can't be divided by 100.
                resumed = (int)Math.Round(position * 100.0 / source.Length);
                pipeline.Write(source.AsSpan((int)position));
            }
        Assert.Equal(
            entry.Pipeline.HasValidHash,
            File.ReadAllBytes(entry.UncompressedFileRef!.FullPath).SequenceEqual(_content)
        );
        return (resumed, entry.Pipeline.HasValidHash);
    }
}
