namespace Lexaloo.Events;

/// <summary>The player's meter in a super-score game stands otherwise.</summary>
public sealed class SuperAbilityUpdatedEvent : SingletonEvent<SuperAbilityUpdatedEvent>;
