using Lexaloo.Client;
using Lightbox;

namespace Lexaloo.Tests;

public sealed class WindowMemoryTest : IDisposable
{
    private static readonly WindowPlace Screen = new(1920, 0, 1280, 1000);

    private readonly string _folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_next_start_finds_the_window_where_it_was_seen_last(bool isMaximized)
    {
        var memory = new WindowMemory(_folder);
        Assert.Null(memory.Find());
        var place = new WindowPlace(-1270, 40, 1270, 900) { IsMaximized = isMaximized };
        memory.Keep(place);
        memory.Keep(null);
        Assert.Equal(place, new WindowMemory(_folder).Find());
    }

    [Theory]
    [InlineData("")]
    [InlineData("1 2 3")]
    [InlineData("1 2 wide high")]
    [InlineData("1 2 3 99999999999")]
    [InlineData("1 2 0 900")]
    [InlineData("1 2 900 99999")]
    public void A_spoiled_file_is_none(string text)
    {
        File.WriteAllText(Path.Combine(_folder, "window"), text);
        Assert.Null(new WindowMemory(_folder).Find());
    }

    [Theory]
    [InlineData(1920, 0, 1280, 1000, true)]
    [InlineData(2000, 100, 450, 860, true)]
    [InlineData(1900, 100, 450, 860, false)]
    [InlineData(2800, 100, 450, 860, false)]
    [InlineData(2000, 200, 450, 860, false)]
    public void A_window_lies_on_a_screen_with_all_that_it_shows(int x, int y, int width, int height, bool fits) =>
        Assert.Equal(fits, new WindowPlace(x, y, width, height).LiesIn(Screen));
}
