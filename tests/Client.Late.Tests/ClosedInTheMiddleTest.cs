using Brisko.Core.QLogger;
using Lexaloo.App;
using Lexaloo.Game;
using Lexaloo.Ui;
using Lexaloo.Wire;

namespace Lexaloo.Tests;

/// <summary>The player closes the game while something waits for him. He sees no fault, but it would count as a crash.</summary>
public sealed class ClosedInTheMiddleTest : IDisposable
{
    private readonly RecordedLog _log = new();

    public void Dispose() => _log.Dispose();

    [Theory]
    [InlineData("a level's frame")]
    [InlineData("a shared puzzle")]
    [InlineData("a word in the word search")]
    [InlineData("one more move for a film")]
    public void Nothing_goes_on_behind_him(string name)
    {
        var deed = Deeds.Find(name);
        using var game = deed.MakeGame();
        deed.Begin(game);
        CloseQuietly(game);
    }

    [Fact]
    public void Nothing_goes_on_where_he_reads_how_people_talk()
    {
        using var game = new TestGame();
        game.Open();
        game.Tap("Guest");
        game.UntilHome();
        ModelRoot.Instance!.FeatureProgressionManager.OverrideUnlockFeature(MilestoneFeatureNames.Chat);
        game.BeginGameOf(game.NewPlayer("Ben"), turns: 4);
        ModelRoot.Instance!.GamesManager.FetchGames(GamePollSubType.Debug, forceRefresh: true);
        game.TapText("Ben");
        game.Tap("Chat");
        game.Until(() => game.Stage.CanTap("CommunityGuidelines/Main"));
        CloseQuietly(game);
    }

    private void CloseQuietly(TestGame game)
    {
        var before = _log.Messages.Length;
        game.Close();
        Assert.DoesNotContain(_log.Messages.Skip(before), static message => message.Level == LogLevel.Error);
    }
}
