using Lexaloo.Simulation.Board;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Simulation.WordWheel;

/// <summary>What was played on a wheel, as it is kept: words as texts, and letters that were shown as places.</summary>
public static class WheelMoves
{
    public static JToken Of(Coord cell) => new JObject { ["x"] = cell.X, ["y"] = cell.Y };

    /// <param name="mayHint">Asked for each letter that no word has earned.</param>
    /// <returns>Those that count. What can't be read, or wasn't allowed, is left out.</returns>
    public static JArray Replay(this WordWheelState state, JArray? moves, Func<bool> mayHint) =>
        new((moves ?? []).Where(move => Play(state, move, mayHint)));

    private static bool Play(WordWheelState state, JToken move, Func<bool> mayHint) =>
        move switch
        {
            JValue { Type: JTokenType.String } word => state.Play((string)word!)
                is WheelMoveStatus.OnBoard
                    or WheelMoveStatus.Bonus,
            JObject cell
                when cell["x"] is JValue { Type: JTokenType.Integer } x
                    && cell["y"] is JValue { Type: JTokenType.Integer } y => Reveal(
                state,
                new((int)x, (int)y),
                mayHint
            ),
            _ => false,
        };

    private static bool Reveal(WordWheelState state, Coord cell, Func<bool> mayHint) =>
        state.Hidden.Contains(cell) && (state.UnusedRewards > 0 || mayHint()) && state.Reveal(cell);
}
