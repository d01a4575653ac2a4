using System.IO.Compression;
using Lexaloo.Backend;
using Microsoft.AspNetCore.Http;

namespace Lexaloo.Tests;

public sealed class DoorkeeperTest
{
    private readonly ManualTime _time = new();
    private readonly Doorkeeper _doorkeeper;

    public DoorkeeperTest() => _doorkeeper = new(_time);

    [Fact]
    public void Nothing_is_unpacked_before_all_of_it_has_come()
    {
        var packed = new MemoryStream();
        using (var gzip = new GZipStream(packed, CompressionLevel.Fastest, leaveOpen: true))
            gzip.Write(new byte[Doorkeeper.LongestBody]);
        var body = new SlowBody(packed.ToArray());
        var before = GC.GetAllocatedBytesForCurrentThread();
        var reading = Read(body, "gzip");
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, Doorkeeper.LongestBody / 4);
        Assert.Equal((true, false), (body.IsTaken, reading.IsCompleted));
    }

    [Fact]
    public async Task Of_large_bodies_only_a_few_are_taken_at_once()
    {
        var large = Enumerable.Range(0, Doorkeeper.MostLargeBodies + 1).Select(_ => new SlowBody(new byte[1_000_000]));
        var bodies = large.ToList();
        var readings = bodies.ConvertAll(body => Read(body));
        Assert.Equal(Doorkeeper.MostLargeBodies, bodies.Count(static body => body.IsTaken));

        var small = new SlowBody(new byte[1000]);
        small.End();
        Assert.Equal(1000, await Read(small));

        bodies.ForEach(static body => body.End());
        Assert.All(await Task.WhenAll(readings), static length => Assert.Equal(1_000_000, length));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public async Task Who_holds_back_the_rest_of_a_large_body_loses_the_room(int bytesASecond)
    {
        var held = Enumerable.Range(0, Doorkeeper.MostLargeBodies).Select(_ => new SlowBody(new byte[300_000]));
        var bodies = held.ToList();
        var readings = bodies.ConvertAll(body => Read(body));
        var picture = new SlowBody(new byte[400_000]);
        picture.End();
        var next = Read(picture);
        Assert.False(next.IsCompleted);
        for (var second = 0; second < 2; second++)
        {
            _time.Advance(TimeSpan.FromSeconds(1));
            bodies.ForEach(body => body.Trickle(bytesASecond));
        }
        Assert.Equal(400_000, await next);
        foreach (var reading in readings)
            Assert.Equal(408, (await Assert.ThrowsAsync<BadHttpRequestException>(() => reading)).StatusCode);
    }

    /// <returns>How long the body was.</returns>
    private Task<int> Read(Stream body, string packing = "")
    {
        var http = new DefaultHttpContext { Request = { Body = body } };
        http.Request.Headers.ContentEncoding = packing;
        return _doorkeeper.Read(http.Request, static whole => Task.FromResult(whole.Length));
    }

    /// <summary>Comes at once, but for its end.</summary>
    private sealed class SlowBody(byte[] content) : MemoryStream(content)
    {
        private TaskCompletionSource<int> _more = new();

        public bool IsTaken => Position == Length;

        public void Trickle(int bytes)
        {
            if (bytes > 0)
                Interlocked.Exchange(ref _more, new()).SetResult(bytes);
        }

        public void End() => _more.SetResult(0);

        public override async ValueTask<int> ReadAsync(
            Memory<byte> buffer,
            CancellationToken cancellationToken = default
        ) => IsTaken ? await _more.Task.WaitAsync(cancellationToken) : Read(buffer.Span);
    }
}
