using Brisko.Authentication;
using Brisko.EventBus.Interfaces;

namespace Lexaloo.Game;

/// <summary>A player who is logged in changes his address.</summary>
public sealed record PostAuthPromptEmailChangeEvent(BriskoAccountLoginFlow LoginFlow) : IEvent;
