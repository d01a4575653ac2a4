using Brisko.EventBus.Interfaces;

namespace Lexaloo.Game;

/// <summary>An opponent asks the player to move.</summary>
public sealed record NudgeReceivedEvent(long GameId) : IEvent;
