using Brisko.ObservableFramework;

namespace Lexaloo.Game;

/// <summary>How often a player passed over a game.</summary>
public sealed class AfterTurnIgnoredGame : StoredRecord
{
    public long GameId { get; set; }
    public Observable<int> IgnoreCount { get; } = new(0);
    public Observable<long> IgnoreDate { get; } = new(0);
}
