using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Game;
using Lexaloo.People;
using Lexaloo.Ui;

namespace Lexaloo.Tests;

/// <summary>Who is muted may still play with the player, but the game brings him up no more than it has to.</summary>
public sealed class MutedOpponentTest : IDisposable
{
    private readonly TestGame _game = new();
    private readonly Friend _ben;
    private readonly long _gameWithBen;

    public MutedOpponentTest()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        _ben = new Friend(_game, "Ben");
        _gameWithBen = _game.BeginGameOf(_ben.Id, turns: 4);
        _game.Until(() => Root.GamesManager.GetGame(_gameWithBen)?.Opponent is not null);
        var muting = Root.ChatUIManager.MuteConversation(Root.GamesManager.GetGame(_gameWithBen)!.Opponent!);
        _game.Until(() => muting.IsCompleted);
        _game.Settle();
    }

    private static ModelRoot Root => ModelRoot.Instance!;

    public void Dispose()
    {
        _ben.Dispose();
        _game.Dispose();
    }

    /// <param name="looksElsewhere">Then the desktop would tell of it.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Only_the_list_tells_of_his_invitations(bool looksElsewhere)
    {
        Root.BriskoPushNotification.AreAllowed = looksElsewhere;
        // What has been told until now is no news.
        _game.Stage.Run(15);
        var invitations = _game.Stage.CountBanners("invites you to a game");
        var reminders = _game.Stage.CountBanners("is waiting for your move");
        if (looksElsewhere)
            _game.Stage.Desktop.Leave();
        _ben.Remind(_ben.Invite());
        _game.Until(() => _game.Stage.HasText("wants to play with you"));
        _game.Settle();
        _game.Stage.Run(15);
        Assert.Equal((0, 0), (invitations(), reminders()));
        Assert.DoesNotContain(_game.Stage.Desktop.Notices, static notice =>
            notice.Title.Contains("Ben", StringComparison.Ordinal)
        );
    }

    [Fact]
    public void His_club_is_offered_for_other_reasons()
    {
        _ben.Found("Bees", "OPEN");
        _game.Open();
        _game.UntilHome();
        Root.FeatureProgressionManager.OverrideUnlockFeature(MilestoneFeatureNames.Clubs);
        GameEventBus.Instance.Dispatch(new FeatureMilestoneUpdatedEvent([MilestoneFeatureNames.Clubs]));
        _game.Tap("ClubsHomeTab");
        _game.Until(() => _game.Stage.HasText("Bees"));
        _game.AwaitAnswers();
        Assert.False(_game.Stage.HasText("Ben plays here"));
    }

    [Fact]
    public void Neither_the_list_nor_the_result_offers_another_game_with_him()
    {
        _ben.Resign(_gameWithBen, 4);
        _game.Until(() => Root.GamesManager.GetGame(_gameWithBen) is { IsGameOver: true });
        _game.Until(() => _game.Stage.HasText("Ben"));
        _game.Settle();
        Assert.False(_game.Stage.Has("Face/Rematch"));
        var ben = Root.GamesManager.GetGame(_gameWithBen)!.Opponent!;
        Root.ChatUIManager.UnMuteConversation(ben);
        _game.Until(() => _game.Stage.Has("Face/Rematch"));
        _ = Root.ChatUIManager.MuteConversation(ben);
        _game.Until(() => !_game.Stage.Has("Face/Rematch"));
        _game.TapText("Ben");
        _game.Until(() => _game.Stage.Has("Result/ToGames"));
        _game.Settle();
        Assert.False(_game.Stage.HasText("Rematch"));
    }
}
