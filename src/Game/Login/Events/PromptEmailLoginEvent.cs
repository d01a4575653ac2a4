using Brisko.Authentication;
using Brisko.EventBus.Interfaces;

namespace Lexaloo.Game;

/// <summary>A login needs the player's address.</summary>
public sealed record PromptEmailLoginEvent(BriskoAccountLoginFlow LoginFlow) : IEvent;
