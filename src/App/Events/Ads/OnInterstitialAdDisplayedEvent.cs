using Lexaloo.Common.Events;

namespace Lexaloo.App;

/// <summary>A card between two turns is on the screen.</summary>
public sealed class OnInterstitialAdDisplayedEvent : SingletonEvent<OnInterstitialAdDisplayedEvent>;
