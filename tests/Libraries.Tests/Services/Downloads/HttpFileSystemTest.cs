using System.Net;
using Brisko.DLC;
using Microsoft.AspNetCore.Http;

namespace Lexaloo.Tests.Services.Downloads;

public class HttpFileSystemTest
{
    private readonly RecordedDownloadLog _log = new();

    [Theory]
    [InlineData(200, true)]
    [InlineData(204, false)]
    [InlineData(301, false)]
    [InlineData(404, false)]
    [InlineData(410, false)]
    [InlineData(403, null)]
    [InlineData(500, null)]
    public async Task A_file_exists_when_the_server_says_so(int status, bool? exists)
    {
        await using var server = await LoopbackServer.Start(http =>
        {
            http.Response.StatusCode = status;
            return Task.CompletedTask;
        });
        var files = new HttpFileSystem(server.Address + "/", 60_000, 60_000, _log);

        if (exists == null)
            Assert.Equal(status, (int?)Assert.Throws<HttpRequestException>(() => files.FileExists("a/b")).StatusCode);
        else
            Assert.Equal(exists, files.FileExists("a/b"));

        Assert.Equal(("HEAD", "/a/b"), (server.Requests.Single().Method, server.Requests.Single().Target));
        Assert.Contains($"HttpStatusCode.{(HttpStatusCode)status} ({status})", _log.Lines.Last());
    }

    [Fact]
    public async Task A_server_that_does_not_answer_is_given_up()
    {
        await using var server = await LoopbackServer.Start(LoopbackServer.Silence);
        var files = new HttpFileSystem(server.Address, 50, 60_000, _log);

        Assert.Null(Assert.Throws<HttpRequestException>(() => files.OpenRead("a")).StatusCode);

        Assert.EndsWith("WebException No response within 50 ms. with no Response", _log.Lines.Last());
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task A_stream_jumps_only_where_the_server_can(bool honoursRanges)
    {
        var content = new byte[5000];
        new Random(1).NextBytes(content);
        await using var server = await LoopbackServer.Start(http =>
            Results.Bytes(content, enableRangeProcessing: honoursRanges).ExecuteAsync(http)
        );
        using var stream = new HttpFileSystem(server.Address, 60_000, 60_000, _log).OpenRead("a");
        Assert.Equal((5000, 0), (stream.Length, stream.Position));

        if (honoursRanges)
            stream.Position = 1000;
        else
            Assert.Throws<SeekFailedException>(() => stream.Position = 1000);
        using var rest = new MemoryStream();
        StreamUtil.Copy(stream, rest, default);

        Assert.Equal(honoursRanges ? content[1000..] : content, rest.ToArray());
        Assert.Equal((honoursRanges ? 4000 : 5000, 5000), (stream.Length, stream.Position));
    }
}
