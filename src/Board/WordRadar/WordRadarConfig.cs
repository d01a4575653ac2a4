using Lexaloo.Simulation;

namespace Lexaloo.Board;

/// <summary>Which words the better radar marks.</summary>
/// <param name="MovesToSurfacePlus">With fewer there is nothing to choose from.</param>
/// <param name="MovesToShow">How many words it marks.</param>
/// <param name="UniqueLocations">So many of them lie apart.</param>
/// <param name="OverlapThreshold">How many squares those may share.</param>
/// <param name="Bounds">None marks none.</param>
public sealed record WordRadarConfig(
    int MovesToSurfacePlus,
    int MovesToShow,
    int UniqueLocations,
    int OverlapThreshold,
    WordRadarBounds? Bounds
)
{
    public static WordRadarConfig None { get; } = new(0, 0, 0, 0, null);

    public static WordRadarConfig Read(ExvoResult? experiment, GameType type)
    {
        return experiment is null
            ? None
            : new(
                Number("surfacing_minPossibleMoves"),
                Number("moves_shown"),
                Number("unique_locations"),
                Number("unique_overlapThreshold"),
                experiment.GetJSONVariable<ValuesByMode<WordRadarBounds>>("moves_boundThreshold")?.Of(type)
            );

        int Number(string key) => experiment.GetJSONVariable<ValuesByMode<int>>(key)?.Of(type) ?? 0;
    }
}
