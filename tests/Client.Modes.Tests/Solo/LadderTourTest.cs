using Lexaloo.App;
using Lexaloo.Solo;

namespace Lexaloo.Tests;

public sealed class LadderTourTest : IDisposable
{
    // A Tuesday with a ladder.
    private readonly TestGame _game = new(time: new DateTimeOffset(2026, 3, 17, 12, 0, 0, TimeSpan.Zero));

    private static LegendaryLadderUIManagerModel Seen => ModelRoot.Instance!.LegendaryLadderUIManager.Model;

    public void Dispose() => _game.Dispose();

    /// <summary>A run takes one of few free entries.</summary>
    [Theory]
    [InlineData("LadderGame/Face/Portrait")]
    [InlineData("LadderGame/Face/Line/Play")]
    public void A_new_player_is_led_over_the_ladder_once_before_he_begins(string door)
    {
        _game.Open();
        _game.Tap("Guest");
        _game.Tap(door);
        _game.Until(() => _game.Stage.Has("LadderCell"));
        _game.TapText("Got it");
        CloseHint("If you miss a score, your next run begins here again.");
        _game.Until(() => Seen.CompletedChooseAbilityFtueFlow);
        // There are no powers yet that a hint could be about.
        _game.Tap("LadderCell/Card/Line/Play");
        _game.TapText("Take it");
        _game.Until(static () => BoardPlay.IsIdle);
        _game.Back();
        CloseHint("Your powers gather here. Tap to see what they do.");
        _game.Until(() => Seen.HasSeenGuidedFtue);
    }

    [Fact]
    public void Who_left_while_he_chose_a_power_goes_on_from_the_games_list()
    {
        _game.Open();
        _game.Tap("Guest");
        for (var times = 1; times <= 2; times++)
        {
            _game.PlayOnLadder();
            _game.Until(() => _game.Stage.HasText("Take it"));
            _game.Open();
        }
    }

    private void CloseHint(string text)
    {
        _game.Until(() => _game.Stage.HasText(text));
        _game.Stage.Run(1);
        _game.Back();
    }
}
