/*
 * Signals that a tile freeze was used, without naming the tile.
 */
using Lexaloo.Common.Events;

namespace Lexaloo.App;

public sealed class TileFreezeUsedEvent : SingletonEvent<TileFreezeUsedEvent>;
