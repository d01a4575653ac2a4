using Brisko.ProtoDB;
using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Common.Identifiers;
using Lexaloo.Game;
using Lexaloo.Home;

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
        _game.Open();
        _game.CloseGreetings();
        // Nothing else comes before the introduction.
        ((ProtoDatabase)ModelRoot.Instance!.Plenk.Get<IProtoDatabase>()).Add([
            new ProtoPopupTriggerConfig { Id = "OnEnterGamelist", PopupPriority = ["SoloProgressionFtue"] },
        ]);
        _game.Tap("FriendsHomeTab");
        _game.Tap("GamesHomeTab");
        _game.TapText("Not now");
        _game.Until(() => _game.Stage.HasText("Tap here for the ladder"));
        AskForGame();
        _game.Settle();
        Assert.True(_game.Stage.HasText("Tap here for the ladder"));
        _game.Tap("GamesSection");
        _game.Until(() => _game.Stage.Has("LadderCell"));
    }

    /// <summary>Somebody has moved, and whoever had no games gets another list.</summary>
    private void AskForGame()
    {
        var root = ModelRoot.Instance!;
        var (partner, self) = (new HqxId(1001), root.LoginManager.HqxId);
        _game.Backend.Do(call =>
        {
            call.Player = partner;
            call.Feature<GameBook>().Open(call, partner, self, new() { CreateType = "Discover" }, out _);
        });
        _game.Until(() => root.GamesListManager.GetGamesInSection(GamesListSectionType.YourTurn).Count > 0);
    }
}
