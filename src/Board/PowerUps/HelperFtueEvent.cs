using Brisko.EventBus.Interfaces;
using Lexaloo.App;

namespace Lexaloo.Board;

/// <summary>A player is to learn what a helper does.</summary>
public sealed record HelperFtueEvent(PowerupType Type) : IEvent;
