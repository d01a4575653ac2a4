using Brisko.Core.Util;
using Lexaloo.App;
using Lexaloo.Common.Identifiers;
using Lexaloo.Game;
using Lexaloo.Wire;
using BackendClubs = Lexaloo.Backend.Clubs;

namespace Lexaloo.Tests;

/// <summary>Who looks at clubs, or comes into one, before or as they are opened to him.</summary>
public sealed class EarlyClubTest : IDisposable
{
    private const string Locked = "They open once you have made 10 moves. So far: 0.";

    private readonly TestGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void An_opponents_club_leads_to_the_page_that_says_when_they_open()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.Tap("DiscoverCard_02/Play");
        _game.Tap("CreateGameDialog/Play");
        _game.Until(() => _game.Stage.Has("Rack"));
        PutHootIntoClub();
        _game.Tap("Header/Opponent/Avatar");
        _game.Settle();
        _game.Tap("OpponentProfile/Club/Card");
        _game.Until(() => _game.Stage.HasText(Locked));
        Assert.False(_game.Stage.Has("ClubPreview"));
    }

    [Fact]
    public void Who_joins_by_a_link_finds_the_tab_unlocked()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        var club = PutHootIntoClub();
        _game.Open(link: $"?lx_action=navigate&lx_screen=guild_preview&lx_guild_id={club.Value}");
        _game.Tap("ClubPreview/Join/Join");
        _game.Until(() => _game.Stage.Has("ClubsHomeTab") && !_game.Stage.Has("ClubsHomeTab/Lock"));
    }

    /// <summary>Words on the day's boards, and the last one on a ladder's, count only at the back end.</summary>
    [Fact]
    public void Who_has_made_ten_moves_of_any_kind_finds_clubs_open_when_he_looks()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        _game.Tap("ClubsHomeTab");
        _game.Until(() => _game.Stage.HasText(Locked));
        MakeMoves(0, 4);
        _game.Tap("ClubsHomeTab");
        _game.Until(() => _game.Stage.HasText("They open once you have made 10 moves. So far: 4."));
        MakeMoves(4, 10);
        _game.Tap("ClubsHomeTab");
        _game.Until(() => !_game.Stage.Has("ClubsHomeTab/Lock") && !_game.Stage.HasText("Clubs are waiting for you"));
    }

    private void MakeMoves(int first, int end)
    {
        _game.Tap("GamesHomeTab");
        _game.Settle();
        var player = ModelRoot.Instance!.UserManager.CurrentUserId;
        _game
            .Backend.Do(call =>
            {
                for (var move = first; move < end; move++)
                    call.Data.Run(
                        $"""
                        insert into plays (player, opponent, game, time, points, words, tiles, dl, tl, dw, tw)
                        values ({player.Value}, 0, {move + 1}, {call.Unix}, 9, {"OWL"}, 3, 0, 0, 0, 0)
                        """
                    );
            })
            .Finish();
    }

    private GuildId PutHootIntoClub()
    {
        GuildId id = default;
        _game
            .Backend.Do(call =>
            {
                var hoot = new HqxId(call.Data.Number($"select id from players where name = 'Hoot'")!.Value);
                var looks = new GuildAttributesData { InviteStatus = new(GuildInviteStatus.Open) };
                var club = BackendClubs.Found(call, "Bees", looks, "bee", "ZZ");
                BackendClubs.Join(call, club, hoot, isFounder: true);
                id = club.Id;
            })
            .Finish();
        return id;
    }
}
