using Lexaloo.App;
using Lexaloo.Game;

namespace Lexaloo.Tests;

/// <summary>What a guest finds in the events' tab.</summary>
public sealed class EventsTabTest : IDisposable
{
    // Two events have begun on this day.
    private readonly TestGame _game = new(time: new(2026, 12, 21, 12, 0, 0, TimeSpan.Zero));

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

    [Fact]
    public void A_new_events_card_keeps_its_place_when_it_is_tapped()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.Tap("EventsHomeTab");
        // What is new comes first, and the solo ladder isn't.
        _game.Until(() => _game.Stage.CanTap("WordWheelCard_02") && _game.Stage.CanTap("EventCard_03"));
        _game.Tap("WordWheelCard_02");
        _game.Until(() => _game.Stage.Has("WordWheelDialog"));
        _game.Stage.Run(1);
        _game.Back();
        _game.Until(() => !_game.Stage.Has("WordWheelDialog"));
        Assert.True(_game.Stage.CanTap("WordWheelCard_02") && _game.Stage.CanTap("EventCard_03"));
    }
}
