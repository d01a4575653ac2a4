using Brisko.EventBus.Interfaces;

namespace Lexaloo.Ui;

/// <summary>All caches let go of what was kept no longer than this.</summary>
public sealed record AssetCacheEvictionEvent(CachePolicy Policy) : IEvent;
