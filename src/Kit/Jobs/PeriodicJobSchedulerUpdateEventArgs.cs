/*
 * Carries no data; each handler of OnUpdate gets a new one.
 */
namespace Brisko.Core.Util;

public sealed class PeriodicJobSchedulerUpdateEventArgs : EventArgs;
