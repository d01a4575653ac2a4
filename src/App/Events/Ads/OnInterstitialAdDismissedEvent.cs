using Lexaloo.Common.Events;

namespace Lexaloo.App;

/// <summary>The player has seen a card between two turns, and closed it.</summary>
public sealed class OnInterstitialAdDismissedEvent : SingletonEvent<OnInterstitialAdDismissedEvent>;
