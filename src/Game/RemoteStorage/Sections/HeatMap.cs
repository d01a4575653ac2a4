/*
 * Counters and flags for the heat map, stored under "Domain.HeatMap". The prompt data is a nested
 * object with counts for each mode, while the other members stand alone.
 */
using Brisko.ObservableFramework;

namespace Lexaloo.Game;

public sealed partial class RemoteStorageModel
{
    public sealed class HeatMap : SubModel
    {
        public HeatMapAutoPromptData AutoPromptData { get; } = new();
        public Observable<long> AutoPromptSurfaceTurnDelay { get; } = new(0);
        public Observable<long> FtueSurfaceCount { get; } = new(0);
        public Observable<bool> IsHeatMapActivatedForLastMove { get; } = new(false);
        public Observable<bool> IsHeatMapPlusActivatedForLastMove { get; } = new(false);
    }
}
