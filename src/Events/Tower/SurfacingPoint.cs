namespace Lexaloo.Events;

/// <summary>From where a player comes to the tower.</summary>
public enum SurfacingPoint
{
    Undefined,
    PopUpDialog,
    EventCarousel,
    EventScreen,
    ClubTrophySource,

    Notification = 6,
}
