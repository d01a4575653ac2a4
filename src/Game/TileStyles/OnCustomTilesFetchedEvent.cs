using Brisko.EventBus.Interfaces;

namespace Lexaloo.Game;

/// <summary>The back end has told which tile styles there are.</summary>
public sealed record OnCustomTilesFetchedEvent(IReadOnlyCollection<CustomTileModel> FetchedTileSets) : IEvent;
