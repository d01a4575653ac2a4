/*
 * Lets Ben invite a player into his club before clubs are unlocked, and checks that no banner
 * tells of it for ten seconds. After the unlocking it is told once, and the club is there to join
 * in the clubs tab.
 */
using Lexaloo.App;
using Lexaloo.Clubs;
using Lexaloo.Common.Events;
using Lexaloo.Game;
using Lexaloo.Ui;

namespace Lexaloo.Tests;

/// <summary>Somebody invites a player into his club who hasn't made the moves for clubs yet.</summary>
public sealed class EarlyInvitationTest : IDisposable
{
    private readonly TestGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Who_gets_clubs_hears_who_has_invited_him_and_finds_that_club_first()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        using var ben = new Friend(_game, "Ben");
        var told = _game.Stage.CountBanners("Ben invites you to join Bees");
        ben.AskInto(ben.Found("Bees", "SECRET"));
        _game.Stage.Run(10);
        Assert.Equal(0, told());

        var progress = ModelRoot.Instance!.FeatureProgressionManager;
        progress.OverrideUnlockFeature(MilestoneFeatureNames.Clubs);
        // Comes after the override, so that whoever handles the event finds the feature unlocked.
        GameEventBus.Instance.Dispatch(new FeatureMilestoneUpdatedEvent([MilestoneFeatureNames.Clubs]));
        _game.Until(() => told() == 1);
        _game.Tap("ClubsHomeTab");
        _game.Until(() => _game.Stage.HasText("Bees"));
        _game.Settle();
        _game.TapText("Join");
        _game.Until(static () => ModelRoot.Instance!.GuildsManager.CurrentGuild?.Name == "Bees");
    }
}
