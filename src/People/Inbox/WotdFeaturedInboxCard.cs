namespace Lexaloo.People;

/// <summary>The word of the day, among the messages.</summary>
public sealed record WotdFeaturedInboxCard;
