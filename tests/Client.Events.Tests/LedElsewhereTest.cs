using System.Globalization;
using Lexaloo.App;
using Lexaloo.Board;
using Lexaloo.Game;
using Lexaloo.Simulation;
using Lexaloo.Solo;
using Lexaloo.Ui;

namespace Lexaloo.Tests;

/// <summary>A guest is led to a game while he looks at an event.</summary>
public sealed class LedElsewhereTest : IDisposable
{
    private TestGame? _open;

    private static ModelRoot Root => ModelRoot.Instance!;

    public void Dispose() => _open?.Dispose();

    [Theory]
    [InlineData("2026-03-20", "TowerEntry/Play", "TowerCard_01/Closed/Chest")]
    [InlineData("2026-03-14", "SuperScoreStart/Play", null)]
    public void Nothing_of_the_event_covers_the_board(string day, string news, string? inside)
    {
        var game = _open = new TestGame(
            time: DateTimeOffset.Parse($"{day} 12:00", CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal)
        );
        game.OpenEvents();
        game.Until(static () => Root.OpenPracticePartnersManager.NextBotUser is not null);
        var partner = Root.OpenPracticePartnersManager.NextBotUser!.HqxId;
        _ = Root.GameUIManager.StartCreateGameFlow(partner, GameCreateType.Discover);
        game.Until(() => game.Stage.Has("Rack"));
        game.Settle();
        var started = (GameModel)BoardPlay.Board.Simulation.Game;
        game.Back();
        game.Until(() => game.Stage.Has(news));
        if (inside is not null)
        {
            game.Tap(news);
            game.Until(() => game.Stage.Has(inside));
        }
        Root.GameUIManager.EnterGame(started, "inline_notification");
        game.Until(() => game.Stage.Has("Rack") && !Root.DialogManager.HasDialogs);
    }

    [Fact]
    public void What_a_weekends_ladder_explains_stays_there_and_comes_again()
    {
        var game = _open = new TestGame(time: new(2026, 12, 26, 12, 0, 0, TimeSpan.Zero)) { GuidesNewPlayers = false };
        game.Open();
        game.Tap("Guest");
        game.UntilHome();
        _ = Root.GamesManager.CreateStandardGame(new(1001), GameCreateType.Rematch, GameType.Classic);
        GameModel? started = null;
        game.Until(() =>
            (started = Root.GamesManager.ActiveGames.FirstOrDefault(static game => game.GameType == GameType.Classic))
                is not null
        );
        OpenLadder();
        foreach (var told in (string[])["Five moves each", "A gift! You have 7 tickets now, more than the usual 5."])
        {
            game.Until(() => game.Stage.HasText(told));
            game.Settle();
            game.Back();
        }
        game.Until(() => game.Stage.HasText("Free word radar"));
        game.Settle();
        started!.HasAcceptedInvite = true;
        Root.GameUIManager.EnterGame(started, "inline_notification");
        game.Until(() => game.Stage.Has("Rack") && !Root.DialogManager.HasDialogs);
        game.Settle();
        game.Back();
        game.UntilHome();
        OpenLadder();
        game.Until(() => game.Stage.HasText("Free word radar"));

        void OpenLadder()
        {
            game.Settle();
            Root.SoloChallengeUIManager.NavigateToLadderScreen(
                Root.SoloChallengeManager.GetEarliestActiveSequenceForType(SoloChallengeSequenceType.Flash)!,
                autostart: false
            );
        }
    }

    /// <summary>The event has begun since he last played.</summary>
    [Theory]
    [InlineData("2026-03-18", "dozi_rodo", "RaceScreen/Sky")]
    [InlineData("2026-03-20", "dedid_adozav", "TowerScreen/Leave")]
    [InlineData("2026-03-15", "vadev_ideve", "SuperScoreHub/Play")]
    [InlineData("2026-03-18", "casual_game", "WordWheelDialog/Way")]
    public void A_link_starts_the_game_in_the_event(string day, string screen, string shown)
    {
        var time = DateTimeOffset.Parse($"{day} 12:00", CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal);
        var game = _open = new TestGame(time: time.AddDays(-4));
        game.OpenEvents();
        game.Settle();
        game.Close();
        game.Clock.Jump(TimeSpan.FromDays(4));
        game.Open(link: $"?lx_action=navigate&lx_screen={screen}");
        game.Until(() => game.Stage.Has(shown));
    }
}
