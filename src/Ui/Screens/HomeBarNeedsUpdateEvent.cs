/*
 * Signals that a home bar button has come, gone or changed its badge.
 */
using Brisko.EventBus.Interfaces;
using Lexaloo.Common.Events;

namespace Lexaloo.Ui;

public sealed class HomeBarNeedsUpdateEvent : SingletonEvent<HomeBarNeedsUpdateEvent>, IToldOnce;
