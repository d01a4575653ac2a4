namespace Lexaloo.Solo;

/// <summary>Another guest is here, or none, or the player has got further with him.</summary>
public sealed class CelebrityPracticePartnersBotUpdatedEvent : SingletonEvent<CelebrityPracticePartnersBotUpdatedEvent>;
