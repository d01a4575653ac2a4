namespace Lexaloo.Solo;

// Where players meet the guest: a card above the games, one among the events, and his game.
public sealed partial class CelebrityPracticePartnersManager
    : IFeatureCarouselFeature,
        IEventCarouselFeature,
        IGamesListGameFilterProvider
{
    public FeatureCarouselSection SectionName => FeatureCarouselSection.Celebribot;

    public int CardCount => ShouldShowCelebribotEvent ? 1 : 0;

    public EventCarouselSection EventSection => EventCarouselSection.Celebribot;

    public bool ShouldShowEventCard => ShouldShowCelebribotEvent;

    public long EventStartedAt => _start;

    public long EventEndsAt => _end;

    public string LocKeyForProgress => "celebribots_gameslistcell_progress" + (RequiredWins == 1 ? "_singular" : "");

    public string LocKeyForDescription =>
        "celebribots_gameslistcell_firstMove" + (RequiredWins == 1 ? "_singular" : "");

    public bool ShouldFilterGameList() => true;

    /// <summary>Games with a guest go with him.</summary>
    public bool ShouldShowGameInGameList(GameModel game) =>
        !game.IsAgainstCelebrityPracticePartner
        || IsActiveCelebribotGame(game)
            && IsValidBot
            && IsFeatureUnlocked
            && !(HasWon && game is { IsNewAndIncoming: true, HasAcceptedInvite: false });
}
