namespace Lexaloo.Game;

public enum TabbedInboxScreenTab
{
    /// <summary>What features offer now.</summary>
    Featured,

    Messages,
}
