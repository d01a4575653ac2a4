using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Game;
using Lexaloo.Goals;
using Lightbox;

namespace Lexaloo.Tests;

public sealed class FirstSeasonTest : IDisposable
{
    private readonly TestGame _game = new(TestContent.With(("lxo3_rewards_pass_nux_ftue", "enabled", "true")))
    {
        GuidesNewPlayers = true,
    };

    private const string GoalReached = "You’ve reached a goal. Its keys are waiting here.";

    private static ModelRoot Root => ModelRoot.Instance!;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_new_player_is_led_from_his_first_goal_to_its_keys_and_his_first_prize()
    {
        _game.Open();
        foreach (var name in new[] { "Guest", "StartGameOpponent_02", "StartGameDialog/Play" })
            _game.Tap(name);
        _game.Until(static () => BoardPlay.IsIdle && Root.RewardsPassManager.HasActiveChallenge);
        _game.Until(() =>
        {
            if (_game.Stage.CanTap("GamesHomeTab"))
                return true;
            _game.Stage.Press(Key.Back);
            _game.Stage.Run(0.5f);
            return false;
        });
        ReachGoal();
        _game.Tap("FriendsHomeTab");
        _game.Tap("GamesHomeTab");
        _game.Until(() => _game.Stage.HasText(GoalReached));
        _game.Tap("SeasonAlert");
        _game.TapText("Let’s go");
        _game.Until(() => _game.Stage.HasText("These keys are yours. Tap them!"));
        _game.Tap("Goal_01/Claim");
        _game.Until(() => _game.Stage.HasText("Your keys open levels. Their prizes are waiting here."));
        _game.Tap("PrizesTab");
        _game.Tap("PassLevel_01/Free");
        _game.Tap("PassWon/Screen/Panel/Ok");
        _game.Until(() =>
            _game.Stage.HasText("Your first prize! Nearly every level has one, and goals bring the keys.")
        );

        // He knows the season now, and nobody greets him there. It only says that his streak has begun.
        _game.Tap("Bar/Back");
        _game.Tap("SeasonAlert");
        _game.Tap("StreakInfo/Screen/Panel/Ok");
        _game.Tap("PrizesTab");
    }

    [Fact]
    public void He_is_led_there_as_well_when_he_turns_back_as_the_board_gives_its_first_hint()
    {
        _game.Open();
        _game.Tap("Guest");
        // Whoever has made moves before that isn't offered opponents.
        _game.Until(() => _game.Stage.Has("StartGameOpponent_02") && Root.RewardsPassManager.HasActiveChallenge);
        ReachGoal();
        foreach (var name in new[] { "StartGameOpponent_02", "StartGameDialog/Play" })
            _game.Tap(name);
        _game.Until(static () => BoardPlay.IsRackLaid);
        _game.Stage.Press(Key.Back);
        _game.Until(() => _game.Stage.HasText(GoalReached));
    }

    /// <summary>An X brings the first of the day.</summary>
    private void ReachGoal()
    {
        _game.AddEarlierMoves(1, points: 14, "OX", letters: "OX");
        _game.Backend.Do(call => call.Feature<PersonalGoals>().Progress(call, Root.UserManager.CurrentUserId)).Finish();
        _game.Until(static () => Root.PersonalGoalsListUIManager.ClaimableGoalsCount > 0);
    }
}
