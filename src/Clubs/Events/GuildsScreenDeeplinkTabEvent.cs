namespace Lexaloo.Clubs;

/// <summary>A link leads to a tab of the player's club.</summary>
public sealed record GuildsScreenDeeplinkTabEvent(DeepLinkTab SelectedTab) : IEvent;
