/*
 * Registers the managers of the mode cards and event cards and offers them on the root. Both get
 * their features as a function, so that root.Managers is searched at each call and not while
 * managers are still being built.
 */
using Lexaloo.App;

namespace Lexaloo.Game;

public static class EventManagers
{
    extension(ModelRoot root)
    {
        public GameModeManager GameModeManager => root.Get<GameModeManager>();
        public EventCarouselManager EventCarouselManager => root.Get<EventCarouselManager>();
    }

    public static ManagerTable AddEventCards(this ManagerTable table) =>
        table
            .Add(static root => new GameModeManager(root.ExvoManager, () => root.Managers.OfType<IGameModeFeature>()))
            .Add(static root => new EventCarouselManager(
                root.ExvoManager,
                root.IRAManager,
                root.ChallengesManager,
                () => root.Managers.OfType<IEventCarouselFeature>()
            ));
}
