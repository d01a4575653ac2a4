using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Clubs;
using Lexaloo.Game;
using Lexaloo.Ui;

namespace Lexaloo.Tests;

public sealed class GiftForClubTest : IDisposable
{
    private readonly TestGame _game = new();

    private static ModelRoot Root => ModelRoot.Instance!;

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Trophies_of_the_days_gift_are_the_players_clubs_and_told_of_once(bool isKilled)
    {
        _game.OpenWithClub("Anteaters");
        Root.GuildsLeaderboardUIManager.MarkGuildLeaderboardTrophyMomentFtueSeen();
        Root.FeatureProgressionManager.OverrideUnlockFeature(MilestoneFeatureNames.DailyLoginCalendarV2);
        _game.Until(static () =>
            Root.FeatureProgressionManager.IsFeatureUnlocked(MilestoneFeatureNames.DailyLoginCalendarV2)
        );
        var player = Root.LoginManager.HqxId;
        // As after some days.
        _game.Backend.Do(call =>
            call.Data.Run(
                $"insert or replace into login_weeks values ({player.Value}, {GameDay.Of(call.Now).AddDays(-1).ToUnixTimeSeconds()})"
            )
        );
        _game.Clock.Jump(TestGame.FirstWords);
        _game.Open();
        _game.ComeFromBoard();
        _game.Tap("Week/Claim");
        _game.Until(() => _game.Stage.HasText("All yours") && _game.Stage.HasText("20"));
        if (isKilled)
        {
            _game.Stage.Run(1);
            _game.Kill(static _ => true);
            _game.Open();
            _game.UntilHome();
        }
        else
            _game.CloseRewards();
        _game.Tap("ClubsHomeTab");
        _game.Until(static () => Root.GuildsLeaderboardManager.CurrentMemberGuildLeaderboardScore == 20);
        _game.Settle();
        Assert.False(Root.DialogManager.HasDialogs);
    }
}
