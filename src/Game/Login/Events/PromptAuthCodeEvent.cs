using Brisko.Authentication;
using Brisko.EventBus.Interfaces;

namespace Lexaloo.Game;

/// <summary>A code is on its way to the player, who must enter it.</summary>
public sealed record PromptAuthCodeEvent(BriskoAccountAuthCodeFlow AuthCodeFlow) : IEvent;
