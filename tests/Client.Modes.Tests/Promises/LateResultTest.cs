/*
 * Checks that a result arriving late stays hidden while the player is busy elsewhere, and appears
 * once he goes back.
 */
namespace Lexaloo.Tests;

/// <summary>A player goes on to something else before he knows what became of his last tap.</summary>
public sealed class LateResultTest
{
    [Theory]
    [InlineData("a box of the standings", new[] { "Games", "New game" }, "Final place: 1")]
    [InlineData("an officer", new[] { "Remove from the club" }, "A new officer!")]
    public void It_waits_until_nothing_else_is_before_him(string name, string[] taps, string result)
    {
        var deed = Array.Find(Deeds.All, deed => deed.Name == name)!;
        using var game = new TestGame(time: deed.Time);
        deed.Begin(game);
        game.Settle();
        // Answers are slow enough for the further taps to come first. The value is static, so the
        // finally block clears it, or later tests would be slow too.
        SlowLine.Steady = 1.5;
        try
        {
            deed.Tap(game);
            foreach (var tap in taps)
                game.TapText(tap);
            game.Stage.Run(10);
            Assert.False(game.Stage.HasText(result));
            game.Back();
            game.Until(() => game.Stage.HasText(result));
        }
        finally
        {
            SlowLine.Steady = null;
        }
    }
}
