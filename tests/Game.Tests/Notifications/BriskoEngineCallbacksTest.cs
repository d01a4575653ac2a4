/*
 * Sends ten thousand pushes at random moments and checks where the player hears of each. While he
 * is away and notices are allowed, a push must give one desktop notice; otherwise it must raise
 * YourMoveEvent in the game. Presence and permission flip at random between pushes, so the four
 * combinations come up in changing order.
 */
using Lexaloo.Common.Events;
using Lexaloo.Game;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Tests.Game;

public sealed class BriskoEngineCallbacksTest : IDisposable
{
    private const int Count = 10_000;

    private readonly TestApp _app = new(table => table.AddAllBelowFeatures());

    public void Dispose() => _app.Dispose();

    [Fact]
    public void Each_of_ten_thousand_pushes_is_told_in_the_game_or_once_outside_of_it_if_that_is_allowed()
    {
        var permission = _app.Get<BriskoPushNotification>();
        _ = _app.Get<BriskoEngineCallbacks>();
        _app.Play();
        _app.Run(1);
        var turns = new Heard<YourMoveEvent>();
        var chance = new Random(7);
        var desktop = _app.Stage.Desktop;
        var isInFront = true;
        for (var game = 1; game <= Count; game++)
        {
            if (chance.Next(5) == 0)
            {
                isInFront = !isInFront;
                if (isInFront)
                    desktop.Return();
                else
                    desktop.Leave();
            }
            if (chance.Next(9) == 0)
                permission.AreAllowed = !permission.AreAllowed;
            // The title is unique to this game, so its notices can be told from earlier ones still
            // on the desktop.
            var (before, title) = (turns.Count, $"Turn {game}");
            // Some come twice.
            for (var times = chance.Next(1, 3); times > 0; times--)
                GameEventBus.Instance.Dispatch(
                    new PushReceivedHubletEvent(
                        new JObject
                        {
                            ["qtrack_key"] = "your_turn",
                            ["title"] = title,
                            ["action_params"] = new JObject { ["game_id"] = game },
                        }
                    )
                );
            // Next(1, 3) gives one or two deliveries, and two must still leave a single notice.
            var notices = desktop.Notices.Count(notice => notice.Title == title);
            Assert.Equal(!isInFront && permission.AreAllowed ? 1 : 0, notices);
            // Without notices he sees it in the game as soon as he looks.
            Assert.Equal(notices == 0, turns.Count > before);
        }
    }
}
