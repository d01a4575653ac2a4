/*
 * Holds ProfileManager's state: a map that can be filled but not replaced.
 */
namespace Lexaloo.Game;

public sealed class ProfileManagerModel
{
    public ProfileMap ProfileMap { get; } = [];
}
