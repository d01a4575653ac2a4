/*
 * Signals that a favourite among custom tiles changed, not which one.
 */
using Lexaloo.Common.Events;

namespace Lexaloo.App;

public sealed class CustomTilesFavoriteChangedEvent : SingletonEvent<CustomTilesFavoriteChangedEvent>;
