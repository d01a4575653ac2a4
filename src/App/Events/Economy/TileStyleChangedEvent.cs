/*
 * Signals that the tile style has changed, without the new style.
 */
using Lexaloo.Common.Events;

namespace Lexaloo.App;

public sealed class TileStyleChangedEvent : SingletonEvent<TileStyleChangedEvent>;
