using Brisko.EventBus.Interfaces;

namespace Lexaloo.Game;

/// <summary>The player wants to play in another language first.</summary>
/// <param name="Telling">Whether the back end has heard of it. What it says before is of the last one.</param>
public sealed record FirstLanguageChosenEvent(Task<bool> Telling) : IEvent;
