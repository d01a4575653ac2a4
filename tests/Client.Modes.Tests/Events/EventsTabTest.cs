using Lexaloo.App;
using Lexaloo.Game;

namespace Lexaloo.Tests;

/// <summary>What a guest finds in the events' tab.</summary>
public sealed class EventsTabTest : IDisposable
{
    private readonly TestGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_guest_finds_what_there_is_each_day_and_plays_it()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.Tap("EventsHomeTab");
        _game.Until(() => _game.Stage.HasText("EVERY DAY") && _game.Stage.HasText("0 of 120"));
        _game.Tap("DailyChallengeModeCard");
        _game.Until(() => ModelRoot.Instance!.GameboardManager.ActiveGameId.Value is not null);
    }
}
