/*
 * Tests how DLCUtils makes content servers from an address and limits their times by rows of the
 * database. An https address gives an HttpFileSystem, while the path of a folder gives servers
 * that read from the disk.
 */
using Brisko.DLC;
using Brisko.ProtoDB;
using Lexaloo.App;
using Lexaloo.Wire;

namespace Lexaloo.Tests;

public sealed class DLCUtilsTest
{
    [Fact]
    public void Rows_say_how_long_a_content_server_may_take()
    {
        // Without rows the limits are 100 seconds for requests and 5 for reading and writing.
        Assert.Equal((100_000, 5_000), TimesWith());
        Assert.Equal(
            (70, 80),
            TimesWith(
                new ProtoSetting { Id = "dlc_timeout_for_requests_in_milliseconds", StringValue = "70" },
                new ProtoSetting { Id = "dlc_timeout_for_read_write_in_milliseconds", StringValue = "80" }
            )
        );
    }

    [Fact]
    public void Content_may_lie_in_a_folder()
    {
        var folder = Directory.CreateTempSubdirectory();
        // Servers look below the address in a folder for version and platform, so the file goes
        // there while ServersOf gets only the root.
        var place = $"{TestContent.App.DlcAppVersion}/{TestContent.App.Platform}";
        File.WriteAllText(Path.Combine(folder.CreateSubdirectory(place).FullName, "manifest.zip"), "");
        var servers = DLCUtils.ServersOf(TestContent.App, $"{folder.FullName}/");
        Assert.True(servers[DLCContentType.Primary].FileExists("manifest.zip"));
        folder.Delete(recursive: true);
    }

    /// <summary>
    /// LimitTime changes the servers in place, so the limits are read back from the primary one.
    /// The cast holds because the address is https.
    /// </summary>
    private static (int, int) TimesWith(params ProtoData[] rows)
    {
        var servers = DLCUtils.ServersOf(TestContent.App, "https://content.test/");
        DLCUtils.LimitTime(servers.Values, TestContent.DatabaseOf(rows));
        var server = (HttpFileSystem)servers[DLCContentType.Primary];
        return (server.TimeoutForRequestsInMilliseconds, server.TimeoutForReadWriteInMilliseconds);
    }
}
