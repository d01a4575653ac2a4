using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Clubs;
using Lexaloo.Common.Identifiers;
using Lexaloo.Game;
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
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        var marie = _game.NewPlayer("Marie");
        _game.BeginGameOf(marie, turns: 3);
        _game.Until(() => _game.Stage.HasText("Marie"));
        Block(marie);
        _game.Until(() => !_game.Stage.HasText("Marie"));
        Do(marie, Blocks.End);
        _game.Stage.Run(2);
        Assert.True(_game.Stage.HasText("Marie"));
    }

    private HqxId FindHer()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        var marie = _game.NewPlayer("Marie");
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
