/*
 * Starts with an empty list of errands, which is filled in place.
 */
namespace Lexaloo.Game;

public sealed class OutboxModel
{
    public List<Errand> Errands { get; } = [];
}
