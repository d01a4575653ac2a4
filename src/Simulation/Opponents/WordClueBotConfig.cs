using System.Globalization;

namespace Lexaloo.Simulation.Opponents;

public sealed record WordClueBotConfig(int TopPercentile, int BottomPercentile, float Multiplier)
{
    public override string ToString() =>
        string.Create(
            CultureInfo.InvariantCulture,
            $"[top percentile: {TopPercentile}, bottom percentile: {BottomPercentile}, multiplier: {Multiplier}]"
        );
}
