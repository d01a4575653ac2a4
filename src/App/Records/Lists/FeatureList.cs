namespace Lexaloo.App;

/// <summary>The lists in which many features stand.</summary>
public enum FeatureList
{
    None = 0,

    /// <summary>Sections of the games list.</summary>
    Games = 1,

    /// <summary>Cards above the games.</summary>
    Carousel = 2,

    /// <summary>Cards after a turn.</summary>
    AfterTurn = 3,

    /// <summary>What stands above those cards.</summary>
    AfterTurnBanners = 4,

    /// <summary>Sections of the store.</summary>
    Store = 5,

    /// <summary>Sections of the events tab: one for each event.</summary>
    Events = 6,

    /// <summary>Cards for each day on that tab.</summary>
    GameModes = 7,

    /// <summary>Cards of events above the games. Without a row the one of the events tab shows.</summary>
    EventCarousel = 8,
}
