/*
 * Signals that the Irvo account was updated, without the new values.
 */
using Lexaloo.Common.Events;

namespace Lexaloo.App;

public sealed class IrvoAccountUpdatedEvent : SingletonEvent<IrvoAccountUpdatedEvent>;
