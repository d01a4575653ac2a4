using Brisko.ProtoDB;
using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Common.Identifiers;
using Lexaloo.Game;

namespace Lexaloo.Tests;

public sealed class SoloIntroductionTest : IDisposable
{
    // A Tuesday, without a weekend's ladder.
    private readonly TestGame _game = new(time: new DateTimeOffset(2026, 12, 22, 12, 0, 0, TimeSpan.Zero));

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Who_has_no_time_now_is_shown_the_ladders_row_which_leads_there()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        _game.AddEarlierMoves(40, points: 15, "TEA");
        // The list of who has no games is another one, until somebody asks him for one.
        var (partner, self) = (new HqxId(1001), ModelRoot.Instance!.LoginManager.HqxId);
        _game.Backend.Do(call =>
        {
            call.Player = partner;
            call.Feature<GameBook>().Open(call, partner, self, new() { CreateType = "Discover" }, out _);
        });
        _game.Open();
        _game.CloseGreetings();
        // With the other's first move. Coming later, it would move the ladder's row away from its hint.
        _game.Until(() => _game.Stage.HasText("YOUR TURN"));
        // Nothing else comes before the introduction.
        ((ProtoDatabase)ModelRoot.Instance!.Plenk.Get<IProtoDatabase>()).Add([
            new ProtoPopupTriggerConfig { Id = "OnEnterGamelist", PopupPriority = ["SoloProgressionFtue"] },
        ]);
        _game.Tap("FriendsHomeTab");
        _game.Tap("GamesHomeTab");
        _game.TapText("Not now");
        _game.Until(() => _game.Stage.HasText("Tap here for the ladder"));
        _game.Settle();
        _game.Tap("GamesSection");
        _game.Until(() => _game.Stage.Has("LadderCell"));
    }
}
