using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Clubs;
using Lexaloo.Common.Identifiers;
using Lexaloo.Game;
using Lexaloo.Ui;
using Lexaloo.Wire;
using BackendClubs = Lexaloo.Backend.Clubs;

namespace Lexaloo.Tests;

/// <summary>Marie has blocked the player while he plays on, and nothing tells him so.</summary>
public sealed class BlockedByOtherTest : IDisposable
{
    private const string HerClub = "Quiet Corner";

    private readonly TestGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void He_finds_her_no_more_by_name()
    {
        var marie = FindHer();
        Block(marie);
        _game.Until(() => _game.Stage.HasText("Nobody has exactly this player name. It stands on their profile."));
    }

    [Fact]
    public void Who_looks_at_her_card_then_can_not_ask_her_for_a_game_and_is_told_nothing()
    {
        var marie = FindHer();
        _game.Tap("Found/Contents/FriendCell_01/Face/Look");
        _game.Until(() => _game.Stage.CanTap("PlayerCard_01/Panel/Play"));
        Block(marie);
        _game.Until(() => !_game.Stage.Has("PlayerCard_01/Panel/Play"));
        _game.Settle();
        Assert.True(_game.Stage.CanTap("PlayerCard_01/Panel/Profile"));
    }

    [Fact]
    public void Her_new_club_is_none_for_him()
    {
        _game.OpenClubs();
        var marie = _game.NewPlayer("Marie");
        Found(marie);
        _game.Tap("SearchField");
        _game.Stage.Type(HerClub);
        _game.Until(() => _game.Stage.HasText(HerClub) && _game.Stage.CanTap("ClubCell_01/Join"));
        Block(marie);
        _game.Tap("ClubCell_01/Join");
        _game.Until(() => _game.Stage.HasText("This club no longer exists"));
        Assert.False(ModelRoot.Instance!.GuildsManager.IsInGuild);
    }

    [Fact]
    public void Their_game_is_back_as_soon_as_she_takes_it_back()
    {
        var (marie, _) = BeginGame();
        _game.Until(() => _game.Stage.HasText("Marie"));
        Block(marie);
        _game.Until(() => !_game.Stage.HasText("Marie"));
        Do(marie, Blocks.End);
        _game.Stage.Run(2);
        Assert.True(_game.Stage.HasText("Marie"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_sits_at_their_board_stays_there_and_finds_the_game_no_more_once_he_has_left(bool isInTalk)
    {
        var (marie, id) = BeginGame();
        var root = ModelRoot.Instance!;
        root.FeatureProgressionManager.OverrideUnlockFeature(MilestoneFeatureNames.Chat);
        root.ConversationManager.SetGuidelinesDialogFlag(true);
        _game.TapText("Marie");
        _game.Until(static () => BoardPlay.IsIdle);
        var place = isInTalk ? NavigationRoute.Chat : NavigationRoute.Gameboard;
        if (isInTalk)
            _game.Tap("Chat/Button");
        _game.Until(() => root.NavigationManager.CurrentRoute.Value?.RouteName == place);
        Block(marie);
        _game.Stage.Run(90);
        Assert.Equal(place, root.NavigationManager.CurrentRoute.Value?.RouteName);
        Assert.False(_game.Stage.Has("StandardDialog"));

        if (isInTalk)
            _game.Tap("Panel/Bar/Back");
        _game.Back();
        _game.UntilHome();
        Assert.False(_game.Stage.HasText("Marie"));
        _game.Until(() => root.GamesManager.GetGame(id) is null);
        _game.Settle();
        Assert.False(_game.Stage.Has("StandardDialog"));
    }

    [Fact]
    public void Who_plays_on_at_their_board_reads_once_he_has_left_that_his_word_does_not_count()
    {
        using var refusals = new RecordedLog();
        var (marie, _) = BeginGame();
        _game.TapText("Marie");
        _game.Until(static () => BoardPlay.IsIdle);
        Block(marie);
        _game.Stage.Run(40);
        BoardPlay.LayWord();
        _game.Tap("Tools/Play");
        _game.Stage.Run(300);
        Assert.False(_game.Stage.Has("StandardDialog"));
        _game.Tap("Header/Back");
        _game.Until(() =>
            _game.Stage.HasText("You two can’t play on at the moment, and your last move didn’t arrive.")
        );
    }

    private (HqxId Marie, long Game) BeginGame()
    {
        var marie = MeetHer();
        return (marie, _game.BeginGameOf(marie, turns: 3));
    }

    private HqxId MeetHer()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        return _game.NewPlayer("Marie");
    }

    private HqxId FindHer()
    {
        var marie = MeetHer();
        _game.Tap("FriendsHomeTab");
        _game.Tap("SearchField");
        _game.Stage.Type("Marie");
        _game.Until(() => _game.Stage.Has("Found/Contents/FriendCell_01"));
        return marie;
    }

    private void Found(HqxId founder) =>
        _game
            .Backend.Do(call =>
            {
                var looks = new GuildAttributesData { InviteStatus = new(GuildInviteStatus.Open) };
                BackendClubs.Join(
                    call,
                    BackendClubs.Found(call, HerClub, looks, "bee", "ZZ"),
                    founder,
                    isFounder: true
                );
            })
            .Finish();

    private void Block(HqxId marie) => Do(marie, Blocks.Begin);

    private void Do(HqxId marie, Action<Call, HqxId> change)
    {
        var player = ModelRoot.Instance!.UserManager.CurrentUserId;
        _game
            .Backend.Do(call =>
            {
                call.Player = marie;
                change(call, player);
            })
            .Finish();
    }
}
