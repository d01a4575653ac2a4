using Lexaloo.Common.Events;

namespace Lexaloo.Game;

/// <summary>The back end tells the player at once again what happens. What was told while the line was down is lost.</summary>
public sealed class LineReturnedEvent : SingletonEvent<LineReturnedEvent>;
