using Lexaloo.Client;

namespace Lexaloo.Tests;

public sealed class DoorbellTest
{
    [Fact]
    public async Task A_second_start_hands_its_link_to_the_game_that_is_open()
    {
        var folder = Path.Combine(Path.GetTempPath(), $"{Guid.NewGuid()}");
        var links = new List<string>();
        using (new Doorbell(folder, links.Add))
        {
            Assert.True(await Doorbell.Ring(folder, "?lx_action=game&lx_game_id=7"));
            Assert.True(await Doorbell.Ring(folder, ""));
        }
        Assert.Equal(["?lx_action=game&lx_game_id=7", ""], links);
        Assert.False(await Doorbell.Ring(Path.Combine(folder, "other"), ""));
    }

    [Fact]
    public async Task Nobody_rings_in_vain_however_soon_after_another()
    {
        var folder = Path.Combine(Path.GetTempPath(), $"{Guid.NewGuid()}");
        var rings = 0;
        using var bell = new Doorbell(folder, _ => rings++);
        for (var times = 1; times <= 300; times++)
            Assert.True(await Doorbell.Ring(folder, ""), $"{times}");
        Assert.Equal(300, rings);
    }

    [Fact]
    public void A_start_right_after_the_end_of_the_last_game_opens_a_new_one()
    {
        var folder = Directory.CreateTempSubdirectory();
        var line = CommandLine.Parse(["--data", folder.FullName]);
        var last = ProfileFolder.TryTake(line)!;
        using (new Doorbell(last.Path, _ =>
            {
                last.Dispose();
                throw new IOException("It ends.");
            }))
        using (var next = GameWindow.TakeProfile(line))
            Assert.NotNull(next);
        folder.Delete(recursive: true);
    }
}
