/*
 * Checks that WholeFile replaces a file in one step: readers see the old content until the writer
 * has returned, and a writer that throws changes nothing. It also creates missing folders and can
 * limit a file to its user.
 */
using Brisko.Core.Util;

namespace Lexaloo.Tests.Kit;

public sealed class WholeFileTest : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void A_file_holds_the_old_content_until_the_new_one_is_whole()
    {
        var path = Path.Combine(_folder, "new", "folder", "model.json");
        // Longer than the later "new", so overwriting in place would leave a tail behind.
        WholeFile.Write(path, "old and longer"u8.ToArray());

        Assert.Throws<InvalidOperationException>(() => WholeFile.Write(path, stream =>
            {
                stream.Write("half"u8);
                // Flushed, so that the half is really written somewhere before the failure, and
                // not just lost in a buffer.
                stream.Flush();
                throw new InvalidOperationException();
            }));
        Assert.Equal("old and longer", File.ReadAllText(path));

        WholeFile.Write(path, stream =>
        {
            stream.Write("new"u8);
            stream.Flush();
            Assert.Equal("old and longer", File.ReadAllText(path));
        });
        Assert.Equal("new", File.ReadAllText(path));
        // Nothing temporary may remain beside the file, even after the failed write.
        Assert.Equal([path], Directory.GetFiles(Path.GetDirectoryName(path)!));
    }

    [Fact]
    public void A_secret_is_for_the_user_alone()
    {
        // A user's folders are closed to others there.
        if (OperatingSystem.IsWindows())
            return;
        var path = Path.Combine(_folder, "key");
        // A leftover under the temporary name has wider rights, and the secret must not take them
        // over.
        File.WriteAllText(path + ".new", "left by a kill, for all to read");

        WholeFile.Write(path, "secret"u8.ToArray(), isSecret: true);

        Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(path));
    }
}
