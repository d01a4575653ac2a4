using Lexaloo.Common.Events;

namespace Lexaloo.App;

/// <summary>A scene that gives something has begun.</summary>
public sealed class OnRewardedAdDisplayedEvent : SingletonEvent<OnRewardedAdDisplayedEvent>;
