/*
 * Checks that a club's first personal goal is unlocked in view of the player, and just once. The
 * test joins a club, lets days pass until a new club goal is there, and opens the goals screen
 * twice.
 */
using Lexaloo.Board;
using Lexaloo.Game;
using Lexaloo.Goals;
using Lexaloo.People;
using Lexaloo.Store;
using Lexaloo.Ui;
using Lexaloo.Wire;

namespace Lexaloo.Tests.Clubs;

public sealed class ClubGoalTest()
    : ClubsTest(static table =>
        table
            .AddFeaturesBeside<UserViewModel>()
            .AddFeaturesBeside<GameboardViewModel>()
            .AddThemes()
            .AddStore()
            .AddGoals()
    )
{
    private const string Goal = "Win 20 trophies for your club";

    [Fact]
    public void The_first_goal_that_a_club_brings_is_unlocked_before_the_players_eyes()
    {
        Join(FoundElsewhere(GuildInviteStatus.Open));
        var list = App.Get<PersonalGoalsListUIManager>();
        // Stops at the first day that brings a club goal, and after seven days at the latest. Each
        // round fetches the challenges by force, as skipping time alone may not renew them.
        for (var day = 0; day < 7 && list.GetNewClubGoal() is null; day++)
        {
            App.Skip(TimeSpan.FromDays(1));
            App.Wait(
                App.Get<ChallengesManager>().FetchPersonalChallenges(ChallengePollType.ChallengeUpdate, force: true)
            );
        }
        Open();
        App.Until(() => App.Stage.Has("Unlocking"));
        // Waits for the unlocking to end, so that the second opening finds it already shown.
        App.Until(() => !App.Stage.Has("Unlocking"));
        Assert.True(App.Stage.HasText(Goal));

        App.Get<DialogManager>().ForceCloseAllDialogs();
        App.Run(1);
        Open();
        App.Until(() => App.Stage.HasText(Goal));
        Assert.False(App.Stage.Has("Unlocking"));
    }

    private void Open() => App.Get<DialogManager>().SpawnDialogWithData<RewardsPassScreenViewModel>();
}
