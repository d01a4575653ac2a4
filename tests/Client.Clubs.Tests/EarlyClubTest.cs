using Lexaloo.Common.Identifiers;
using Lexaloo.Wire;
using BackendClubs = Lexaloo.Backend.Clubs;

namespace Lexaloo.Tests;

/// <summary>Who comes into a club before clubs are open to him.</summary>
public sealed class EarlyClubTest : IDisposable
{
    private readonly TestGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Who_joins_from_an_opponents_profile_finds_the_tab_unlocked()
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
        _game.Settle();
        _game.Tap("ClubPreview/Join/Join");
        _game.Settle();
        _game.Until(() => _game.Stage.Has("ClubsHomeTab") && !_game.Stage.Has("ClubsHomeTab/Lock"));
    }

    private void PutHootIntoClub() =>
        _game
            .Backend.Do(call =>
            {
                var hoot = new HqxId(call.Data.Number($"select id from players where name = 'Hoot'")!.Value);
                var looks = new GuildAttributesData { InviteStatus = new(GuildInviteStatus.Open) };
                BackendClubs.Join(call, BackendClubs.Found(call, "Bees", looks, "bee", "ZZ"), hoot, isFounder: true);
            })
            .Finish();
}
