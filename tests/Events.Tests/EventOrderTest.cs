/*
 * Checks that a card stays where it is in the event carousel when its event stops being new. Two
 * events of different age are fetched before the game begins, and the test waits until the
 * carousel shows both. The clock then moves on, and Look reads the first card before and after.
 */
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Common.Time;
using Lexaloo.Game;

namespace Lexaloo.Tests;

public sealed class EventOrderTest : IDisposable
{
    private readonly TestApp _app = new(static table =>
        table.AddAllBelowFeatures().Add(static _ => new OldEvent()).Add(static _ => new NewEvent())
    );

    public void Dispose() => _app.Dispose();

    [Fact]
    public void A_card_keeps_its_place_before_the_players_eyes_as_its_event_stops_being_new()
    {
        var cards = _app.Get<EventCarouselManager>();
        _ = (_app.Get<OldEvent>(), _app.Get<NewEvent>());
        _app.Play();
        _app.Until(() => cards.CarouselSections.Count == 2);
        Assert.Equal((EventCarouselSection.DedidAdozavChallenge, true), Look());
        // The younger event began 167 hours ago and is 169 hours old after this, just over a week
        // of 168.
        _app.Skip(TimeSpan.FromHours(2));
        GameEventBus.Instance.Dispatch(EventCarouselNeedsUpdateEvent.Instance);
        Assert.Equal((EventCarouselSection.DedidAdozavChallenge, false), Look());

        (EventCarouselSection, bool) Look() => (cards.CarouselSections[0].SectionName, cards.CarouselSections[0].IsNew);
    }

    private abstract class Event(EventCarouselSection section, int hours) : IEventCarouselFeature
    {
        public EventCarouselSection EventSection => section;

        public bool ShouldShowEventCard => true;

        /// <summary>
        /// Set once when the event is built. Worked out at each reading it would move with the
        /// clock, and the event would never age.
        /// </summary>
        public long EventStartedAt { get; } = TimeUtils.ServerUnix() - hours * TimeUtils.HourInSeconds;

        public long EventEndsAt => EventStartedAt + 2 * TimeUtils.WeekInSeconds;
    }

    private sealed class OldEvent() : Event(EventCarouselSection.DoziRodoChallenge, 8 * 24);

    private sealed class NewEvent() : Event(EventCarouselSection.DedidAdozavChallenge, 7 * 24 - 1);
}
