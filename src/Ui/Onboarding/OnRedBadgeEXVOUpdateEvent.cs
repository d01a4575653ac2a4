using Lexaloo.Common.Events;

namespace Lexaloo.Ui;

/// <summary>Badges may show at other places than before.</summary>
public sealed class OnRedBadgeEXVOUpdateEvent : SingletonEvent<OnRedBadgeEXVOUpdateEvent>;
