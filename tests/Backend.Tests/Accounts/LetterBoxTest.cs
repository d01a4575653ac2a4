using Lexaloo.Backend;

namespace Lexaloo.Tests;

public sealed class LetterBoxTest : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void Of_many_letters_the_player_sees_the_first_and_then_the_newest()
    {
        var (time, opened) = (new ManualTime(), new List<string>());
        var box = new LetterBox(_folder, path => opened.Add(File.ReadLines(path).First()), time);
        for (var number = 1; number <= 30; number++)
            box.Add(new Letter($"{number}@example.com", "", ""));
        Assert.Equal(["1@example.com"], opened);
        time.Advance(TimeSpan.FromMinutes(1));
        Assert.Equal(["1@example.com", "30@example.com"], opened);
        box.Add(new Letter("31@example.com", "", ""));
        Assert.Equal("31@example.com", opened[^1]);
    }

    [Fact]
    public void Letters_that_nobody_uses_open_no_windows_without_end()
    {
        var (time, opened) = (new ManualTime(), 0);
        var box = new LetterBox(_folder, _ => opened++, time);
        Add(20);
        Assert.Equal(5, opened);
        time.Advance(TimeSpan.FromHours(1));
        Add(20);
        Assert.Equal(6, opened);
        box.NoteUse();
        Add(1);
        Assert.Equal(7, opened);

        void Add(int letters)
        {
            for (; letters > 0; letters--)
            {
                box.Add(new Letter("ann@example.com", "", ""));
                time.Advance(TimeSpan.FromMinutes(1));
            }
        }
    }
}
