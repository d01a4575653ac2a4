using Brisko.EventBus.Interfaces;

namespace Lexaloo.Game;

/// <summary>It is known which tile styles there are, as they were last or as the back end has just told.</summary>
public sealed record OnCustomTilesFetchedEvent(IReadOnlyCollection<CustomTileModel> FetchedTileSets) : IEvent;
