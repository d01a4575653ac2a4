using Lexaloo.App;
using Lexaloo.Game;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests;

/// <summary>What banners tell of somebody who writes and writes.</summary>
public sealed class WrittenTest : IDisposable
{
    private readonly TestGame _game = new();
    private readonly Friend _ben;

    public WrittenTest()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        var root = ModelRoot.Instance!;
        root.FeatureProgressionManager.OverrideUnlockFeature(MilestoneFeatureNames.Chat);
        _game.Until(() => root.FeatureProgressionManager.IsFeatureUnlocked(MilestoneFeatureNames.Chat));
        root.ConversationManager.SetGuidelinesDialogFlag(true);
        _ben = new Friend(_game, "Ben");
    }

    public void Dispose()
    {
        _ben.Dispose();
        _game.Dispose();
    }

    [Fact]
    public void Many_messages_are_told_of_once_until_they_are_read()
    {
        var game = _game.BeginGameOf(_ben.Id, turns: 2);
        _game.Until(() => _game.Stage.HasText("Ben"));
        var told = _game.Stage.CountBanners("wrote to you");
        for (var message = 0; message < 8; message++)
        {
            _ben.Write(game, $"Hello {message}");
            _game.Stage.Run(2);
        }
        _game.Stage.Run(8);
        Assert.Equal(1, told());

        _game.TapText("Ben");
        _game.Tap("Chat/Button");
        _game.TapText("Accept");
        _game.Until(() => _game.Stage.HasText("Hello 7"));
        _game.Back();
        _game.Back();
        _game.UntilHome();
        _game.Stage.Run(5);
        Assert.Equal(1, told());
        _ben.Write(game, "Are you there?");
        _game.Until(() => told() == 2);
    }

    /// <summary>There lies what she could stop him with.</summary>
    [Fact]
    public void Nothing_of_him_lies_over_his_own_profile_and_nothing_comes_of_who_is_muted()
    {
        var game = _game.BeginGameOf(_ben.Id, turns: 1);
        _game.Until(() => _game.Stage.HasText("invites you to a game"));
        _ben.Write(game, "Where do you live?");
        _game.Tap("GameCell/Face/Opponent");
        _game.Until(() => _game.Stage.CanTap("OpponentProfile/Panel/Safety"));
        _game.Stage.Run(6);
        Assert.False(_game.Stage.Has("Banner"));
        _game.Tap("OpponentProfile/Panel/Safety");
        _game.Tap("Mute");
        _game.Until(() => _game.Stage.HasText("You muted Ben"));
        var told = _game.Stage.CountBanners("wrote to you");
        _game.Stage.Run(6);
        _game.Back();
        _game.UntilHome();
        _game.Stage.Run(6);
        Assert.Equal(0, told());
    }

    /// <summary>A tap on the shield must not lead to a game.</summary>
    [Fact]
    public void A_banner_makes_way_for_a_profile_that_opens_and_the_next_waits_until_that_closes()
    {
        var game = _game.BeginGameOf(_ben.Id, turns: 1);
        _game.Until(() => _game.Stage.HasText("invites you to a game"));
        _game.Stage.Run(8);
        _ben.Write(game, "Where do you live?");
        _game.Until(() => _game.Stage.HasText("wrote to you, and wants to play"));
        _game.Tap("GameCell/Face/Opponent");
        _game.Until(() => _game.Stage.Has("OpponentProfile/Panel/Safety"));
        _game.Stage.Run(0.5f);
        Assert.False(_game.Stage.Has("Banner"));
        _game.BeginGameOf(_game.NewPlayer("Ann"), turns: 1);
        _game.Settle();
        _game.Stage.Run(6);
        Assert.False(_game.Stage.Has("Banner"));
        _game.Back();
        _game.Until(() => _game.Stage.Has("Banner"));
    }

    /// <summary>He reads it once he has agreed to the game.</summary>
    [Fact]
    public void Who_writes_with_an_invitation_is_shown_with_that()
    {
        var game = _game.BeginGameOf(_ben.Id, turns: 1);
        _game.Until(() => _game.Stage.HasText("invites you to a game"));
        _ben.Write(game, "Hello");
        _game.Until(() => _game.Stage.HasText("wrote to you, and wants to play"));
        _game.Tap("Banner/Action");
        _game.Until(() => _game.Stage.CanTap("StartOfGame/Accept"));
        _game.Settle();
        Assert.Contains("Ben wrote to you", _game.Stage.Text("StartOfGame/Screen/Body/Panel/Info"));
    }

    [Fact]
    public void Who_invites_and_writes_at_once_has_one_banner()
    {
        var (invited, written) = (
            _game.Stage.CountBanners("invites you to a game"),
            _game.Stage.CountBanners("wrote to you, and wants to play")
        );
        var game = _ben.Invite();
        _game.Until(() => _game.Stage.HasText("wants to play with you"));
        _ben.Write(game, "Hello");
        _game.Until(() => written() > 0);
        _game.Stage.Run(15);
        Assert.Equal((0, 1), (invited(), written()));
    }

    /// <summary>Later, it would move away under a finger.</summary>
    [Fact]
    public void Whose_message_comes_stands_first_at_once()
    {
        _game.BeginGameOf(_game.NewPlayer("Ann"), turns: 3);
        _game.Clock.Jump(TimeSpan.FromMinutes(1));
        var game = _game.BeginGameOf(_ben.Id, turns: 3);
        _game.Until(() => _game.Stage.HasText("Ann") && _game.Stage.HasText("Ben"));
        _game.Stage.Run(15);
        Assert.True(HeightOf("Ann") > HeightOf("Ben"));
        _ben.Write(game, "Hello");
        _game.Until(() => _game.Stage.Has("Opponent/Unread"));
        _game.Stage.Run(0.5f);
        Assert.True(HeightOf("Ben") > HeightOf("Ann"));
    }

    /// <summary>Whoever has said no needn't accept his messages, or mute him, to be rid of the number.</summary>
    [Fact]
    public void What_somebody_writes_who_was_refused_is_new_until_it_is_seen()
    {
        var game = _ben.Invite();
        _game.TapText("wants to play with you");
        _game.Tap("StartOfGame/Decline");
        _game.Tap("StandardDialog/Primary");
        _game.UntilHome();
        _ben.Write(game, "Why not?");
        _game.Until(() => _game.Stage.Has("FriendsHomeTab/Badge/Number"));
        _game.Tap("FriendsHomeTab");
        _game.Tap("Player/Read");
        _game.Until(() => _game.Stage.HasText("Why not?"));
        _game.Settle();
        _game.Back();
        _game.Skip("Result");
        _game.Tap("Result/ToGames");
        _game.UntilHome();
        Assert.False(_game.Stage.Has("FriendsHomeTab/Badge/Number"));
        _game.Tap("FriendsHomeTab");
        _game.Until(() => _game.Stage.HasText("Ben"));
        Assert.False(_game.Stage.Has("Player/Unread"));
    }

    private float HeightOf(string text) =>
        StageTouch.CenterOf(StageSearch.FindInReach(_game.Stage.Stage, item => StageSearch.Says(item, text))!).Y;
}
