/*
 * Keeps three separate prompt records, so that each mode counts on its own.
 */
namespace Lexaloo.Game;

public sealed class HeatMapAutoPromptData : StoredRecord
{
    public HeatMapAutoPromptInfo Classic { get; } = new();
    public HeatMapAutoPromptInfo SoloChallenge { get; } = new();
    public HeatMapAutoPromptInfo DailyWordPlay { get; } = new();
}
