/*
 * Checks that a lock file has one holder at a time, that disposing frees it, and that null means
 * taken while an exception means it can't be created.
 */
using Brisko.Core.Util;

namespace Lexaloo.Tests.Kit;

public sealed class LockFileTest : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("lexaloo-").FullName;

    [Fact]
    public void One_at_a_time_has_it_and_who_cannot_write_there_is_told()
    {
        var path = Path.Combine(_folder, "lock");
        using (LockFile.TryTake(path))
            Assert.Null(LockFile.TryTake(path));
        using var again = LockFile.TryTake(path);
        Assert.NotNull(again);
        // The path is a file here and can't serve as a folder.
        Assert.ThrowsAny<IOException>(() => LockFile.TryTake(Path.Combine(path, "lock")));
    }

    public void Dispose() => Directory.Delete(_folder, recursive: true);
}
