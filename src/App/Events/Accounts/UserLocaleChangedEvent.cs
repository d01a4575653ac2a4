using Brisko.EventBus.Interfaces;

namespace Lexaloo.App;

/// <summary>The back end knows which languages the player plays since the last change.</summary>
public sealed class UserLocaleChangedEvent : IEvent;
