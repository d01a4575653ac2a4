/*
 * Checks that Preferences brings values back from its JSON file, and what it does when that file
 * is broken or can't be written. A test saves through one Preferences, or puts raw text on the
 * disk, and opens another on the same path, so what that one reads must come from the file. Each
 * test has its own temporary folder, which Dispose deletes with its contents.
 */
using Lightbox;

namespace Lexaloo.Tests.Scenes;

public sealed class PreferencesTest : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("preferences").FullName;

    /// <summary>
    /// The folder "below" doesn't exist at first, so Save has to create it. This name hides
    /// System.IO.File, hence the full name in the tests.
    /// </summary>
    private string File => Path.Combine(_folder, "below", "preferences.json");

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void Saved_values_outlive_the_process_and_keep_their_kind()
    {
        var first = new Preferences(File);
        first.SetInt("number", int.MinValue);
        first.SetText("text", "a \"quoted\"\nline, ünïcode 🎲");
        first.SetText("gone", "x");
        first.Delete("gone");
        Assert.True(first.Save());

        var second = new Preferences(File);
        Assert.Equal(int.MinValue, second.GetInt("number"));
        Assert.Equal("a \"quoted\"\nline, ünïcode 🎲", second.GetText("text"));
        Assert.False(second.Has("gone"));
        // Each key is asked for as the other kind, which gives the caller's default and no
        // conversion.
        Assert.Equal((7, "none"), (second.GetInt("text", 7), second.GetText("number", "none")));
    }

    [Fact]
    public void A_save_cut_short_leaves_the_old_values()
    {
        var preferences = new Preferences(File);
        preferences.SetInt("number", 1);
        preferences.Save();
        // Half a text under the side name is what an interrupted save leaves; the 1 in the main
        // file must still be read.
        System.IO.File.WriteAllText(File + ".new", "{ \"number\": 2, \"te");

        Assert.Equal(1, new Preferences(File).GetInt("number"));
    }

    [Fact]
    public void A_broken_file_is_put_aside_and_reported()
    {
        Directory.CreateDirectory(Path.GetDirectoryName(File)!);
        System.IO.File.WriteAllText(File, "{ \"number\": 2, \"te");
        var reported = new List<LogEntry>();
        HostLog.Written += reported.Add;
        try
        {
            var preferences = new Preferences(File);
            Assert.False(preferences.Has("number"));
            Assert.Equal(File + ".broken-1", preferences.Spoiled);
        }
        finally
        {
            HostLog.Written -= reported.Add;
        }
        Assert.Equal(LogKind.Error, Assert.Single(reported).Kind);
        Assert.True(System.IO.File.Exists(File + ".broken-1"));
    }

    [Theory]
    [InlineData("2.5")]
    [InlineData("99999999999")]
    [InlineData("true")]
    [InlineData("null")]
    [InlineData("[1]")]
    [InlineData("\"\\ud800\"")]
    public void An_odd_value_costs_itself_alone(string odd)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(File)!);
        System.IO.File.WriteAllText(File, $$"""{ "number": 2, "odd": {{odd}}, "text": "a" }""");

        var preferences = new Preferences(File);

        Assert.Equal(
            (2, "a", false),
            (preferences.GetInt("number"), preferences.GetText("text"), preferences.Has("odd"))
        );
    }

    [Fact]
    public void A_broken_file_that_can_not_be_put_aside_stops_nobody()
    {
        // A folder with something in it takes the name that the broken file would be moved to. The
        // call also creates "below" on the way.
        System.IO.Directory.CreateDirectory(File + ".broken-1/in the way");
        System.IO.File.WriteAllText(File, "{");

        var preferences = new Preferences(File);
        preferences.SetInt("number", 1);

        Assert.True(preferences.Save());
        Assert.Equal(1, new Preferences(File).GetInt("number"));
    }

    [Fact]
    public void A_save_that_fails_says_so_and_the_next_one_tries_again()
    {
        // A plain file named "below" keeps the folder from being created, so Save returns false.
        // The value stays in memory for the second try.
        System.IO.File.WriteAllText(Path.Combine(_folder, "below"), "a file where the folder should be");
        var preferences = new Preferences(File);
        preferences.SetInt("number", 1);
        Assert.False(preferences.Save());

        System.IO.File.Delete(Path.Combine(_folder, "below"));
        Assert.True(preferences.Save());
        Assert.Equal(1, new Preferences(File).GetInt("number"));
    }
}
