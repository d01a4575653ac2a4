using Lexaloo.Common.Events;

namespace Lexaloo.Game;

/// <summary>The player has the last piece of a tile style, and hasn't heard of it.</summary>
public sealed class CustomTilesCompletedEvent : SingletonEvent<CustomTilesCompletedEvent>;
