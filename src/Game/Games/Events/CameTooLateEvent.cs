using Lexaloo.Common.Events;

namespace Lexaloo.Game;

/// <summary>Something that was played without a connection has arrived after its time, and doesn't count any more.</summary>
public sealed class CameTooLateEvent : SingletonEvent<CameTooLateEvent>;
