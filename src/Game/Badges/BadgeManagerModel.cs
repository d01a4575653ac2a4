/*
 * Holds the badge map that BadgeManager stores, empty at first.
 */
namespace Lexaloo.Game;

public sealed class BadgeManagerModel
{
    public BadgeMap BadgeMap { get; set; } = [];
}
