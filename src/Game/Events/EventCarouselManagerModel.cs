namespace Lexaloo.Game;

public sealed class EventCarouselManagerModel
{
    /// <summary>The events that the player has tapped, each by its name and its beginning.</summary>
    public HashSet<string> ClickedEventCarouselNames { get; set; } = [];
}
