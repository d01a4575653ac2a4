using Brisko.Core.QLogger;
using Lexaloo.Backend;

namespace Lexaloo.Tests;

public sealed class BackendLogTest : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void Whatever_fills_it_the_latest_error_is_in_it()
    {
        var log = new BackendLog(_folder, longest: 10_000);
        for (var number = 0; number < 1000; number++)
            log.WriteMessage(LogLevel.Error, "Test", $"{number} {new string('x', 100)}", null, null, default);
        var files = new DirectoryInfo(_folder).GetFiles();
        Assert.InRange(files.Sum(static file => file.Length), 10_000, 21_000);
        Assert.Contains("999 x", File.ReadLines(Path.Combine(_folder, "log.txt")).Last());
    }
}
