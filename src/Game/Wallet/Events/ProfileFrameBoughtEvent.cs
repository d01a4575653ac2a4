using Brisko.EventBus.Interfaces;

namespace Lexaloo.Game;

/// <summary>The player has paid for it, and wants to wear it.</summary>
public sealed record ProfileFrameBoughtEvent(string FrameId) : IEvent;
