/*
 * Holds PresenceManager's state: a map that can be filled but not replaced.
 */
namespace Lexaloo.Game;

public sealed class PresenceManagerModel
{
    public PresenceMap PresenceMap { get; } = [];
}
