using Lexaloo.Common.Events;

namespace Lexaloo.Game;

/// <summary>Every feature is to schedule its reminders, as there are none.</summary>
public sealed class RescheduleLocalNotificationsEvent : SingletonEvent<RescheduleLocalNotificationsEvent>;
