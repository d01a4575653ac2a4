/*
 * Checks how texts are protected with a key kept in a file, and what happens when that file is
 * damaged, zeroed or can't be written. Start builds new objects each time, so a later one must get
 * the key from disk, as after a restart of the app. ProtectedText gets two methods of
 * SecretKeyFile: one for the current key, one for former keys.
 */
using Brisko.Plenk.Services.Protection;
using Lexaloo.Tests.Services.Downloads;

namespace Lexaloo.Tests.Services.Protection;

public sealed class SecretKeyFileTest : IDisposable
{
    private readonly TempFolder _folder = new();

    [Fact]
    public void A_secret_is_read_by_the_next_start_but_not_with_another_key()
    {
        var secret = Start("data").Protect("Ann's token");

        Assert.DoesNotContain("Ann's token", secret);
        Assert.Equal("Ann's token", Start("data").Unprotect(secret));
        // A secret made with another key gives null, whereas a text that was never protected comes
        // back as it is.
        Assert.Null(Start("other").Unprotect(secret));
        Assert.Equal("from before", Start("data").Unprotect("from before"));
    }

    [Fact]
    public void Only_the_user_may_read_the_key()
    {
        Start("data").Protect("");

        // Unix file modes can't be read on Windows, where the call throws.
        if (!OperatingSystem.IsWindows())
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(KeyFile));
    }

    [Fact]
    public void A_damaged_key_and_a_disk_that_takes_none_stop_nobody()
    {
        Start("data").Protect("");
        File.WriteAllText(KeyFile, "cut");
        // A file stands where the folder should be, so no key can be stored. The object that
        // protected the text must still be able to read it.
        File.WriteAllText(Path.Combine(_folder.Path, "file"), "");

        foreach (var folder in new[] { "data", "file" })
        {
            var secrets = Start(folder);
            Assert.Equal("token", secrets.Unprotect(secrets.Protect("token")));
        }
    }

    [Fact]
    public void Where_a_power_cut_has_left_zeros_in_place_of_the_key_its_copy_is_taken()
    {
        var secret = Start("data").Protect("Ann's token");
        var key = File.ReadAllBytes(KeyFile);
        // The length stays right, so only the content shows the damage. The key file itself must
        // be restored from the copy as well.
        File.WriteAllBytes(KeyFile, new byte[key.Length]);

        Assert.Equal("Ann's token", Start("data").Unprotect(secret));
        Assert.Equal(key, File.ReadAllBytes(KeyFile));
    }

    [Fact]
    public void What_a_key_protects_that_is_closed_for_a_while_can_be_read_with_it_again()
    {
        var secret = Start("data").Protect("Ann's token");
        var key = File.ReadAllBytes(KeyFile);
        // The pattern also meets the copy, so no good key is left. The next Protect makes a new
        // key and puts the unreadable files aside.
        WriteAll("secret.key*", [1, 2, 3]);
        Assert.Null(Start("data").Unprotect(secret));
        var later = Start("data").Protect("Ben's token");

        // Puts the first key into the files set aside, as if they could be read again. The old
        // secret then opens with a former key and the later one with the current key.
        WriteAll("secret.key.aside*", key);
        Assert.Equal("Ann's token", Start("data").Unprotect(secret));
        Assert.Equal("Ben's token", Start("data").Unprotect(later));

        void WriteAll(string files, byte[] content)
        {
            foreach (var file in Directory.GetFiles(Path.GetDirectoryName(KeyFile)!, files))
                File.WriteAllBytes(file, content);
        }
    }

    public void Dispose() => _folder.Dispose();

    private string KeyFile => Path.Combine(_folder.Path, "data", "secret.key");

    private ProtectedText Start(string folder)
    {
        var file = new SecretKeyFile(Path.Combine(_folder.Path, folder));
        return new(file.ReadOrCreate, file.ReadFormer);
    }
}
