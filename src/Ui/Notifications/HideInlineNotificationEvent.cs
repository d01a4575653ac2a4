using Lexaloo.Common.Events;

namespace Lexaloo.Ui;

/// <summary>The banner on the screen has gone.</summary>
public sealed class HideInlineNotificationEvent : SingletonEvent<HideInlineNotificationEvent>;
