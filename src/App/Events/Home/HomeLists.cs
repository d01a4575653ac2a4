using Lexaloo.Common.Events;

namespace Lexaloo.App;

/// <summary>For a feature with a card above the games, one among the events, and games in their list.</summary>
public static class HomeLists
{
    /// <summary>They ask what there is of it now.</summary>
    public static void Update()
    {
        GameEventBus.Instance.Dispatch(CarouselNeedsUpdateEvent.Instance);
        GameEventBus.Instance.Dispatch(EventCarouselNeedsUpdateEvent.Instance);
        GameEventBus.Instance.Dispatch(GamesListNeedsUpdateEvent.Instance);
    }
}
