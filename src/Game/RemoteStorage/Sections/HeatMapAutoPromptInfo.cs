/*
 * Moves since the last prompt and a cooldown index, both starting at 0.
 */
using Brisko.ObservableFramework;

namespace Lexaloo.Game;

public sealed class HeatMapAutoPromptInfo : StoredRecord
{
    public Observable<long> NumberOfMovesSinceAutoPrompt { get; } = new(0);
    public Observable<long> CooldownIndex { get; } = new(0);
}
