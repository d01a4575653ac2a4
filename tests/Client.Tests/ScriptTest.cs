using Lexaloo.Client;
using Lightbox;

namespace Lexaloo.Tests;

public sealed class ScriptTest : IDisposable
{
    private readonly TestStage _stage = new(Device.Phone375);
    private readonly StringWriter _printed = new();

    public void Dispose() => _stage.Dispose();

    private void Play(params string[] lines) =>
        new Script(_stage, _printed, static () => { }, address => _stage.Show(address)).Run(lines);

    [Fact]
    public void Lines_do_what_a_player_does()
    {
        Play(
            "show gallery/Controls",
            "tap Field   # which is empty",
            "type \"Ann Lee\"",
            "press Backspace",
            "",
            "tap text Play",
            "run 0.5",
            "tap Field twice",
            "hold Field 0.2",
            "put 1 on Field",
            "lift 1",
            "until Field",
            "describe"
        );
        Assert.Equal("Ann Le", _stage.Text("Field"));
        Assert.Contains("\"Ann Le\"", _printed.ToString());
    }

    [Fact]
    public void Words_on_another_tab_are_not_taken_for_those_on_the_screen()
    {
        using var game = new TestGame();
        game.Open();
        new Script(game.Stage, _printed, static () => { }, static _ => { }).Run([
            "start",
            "until \"Play as a guest\"",
            "tap text \"Play as a guest\"",
            "until \"New game\"",
            "describe",
        ]);
        Assert.Matches("GamesPanel.*\"New game\"", $"{_printed}");
    }

    [Theory]
    [InlineData("tap Nothing", "line 2: tap Nothing: No Nothing is shown.")]
    [InlineData("run fast", "line 2: run fast: ")]
    [InlineData("jump", "line 2: jump: nothing is done like that")]
    public void A_line_that_cannot_be_played_is_named(string line, string message) =>
        Assert.StartsWith(
            message,
            Assert.Throws<InvalidOperationException>(() => Play("show common/Tile", line)).Message
        );
}
