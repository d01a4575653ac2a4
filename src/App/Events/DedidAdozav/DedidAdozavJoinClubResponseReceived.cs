/*
 * Signals an answer about joining a club, not whether it succeeded.
 */
using Lexaloo.Common.Events;

namespace Lexaloo.App;

public sealed class DedidAdozavJoinClubResponseReceived : SingletonEvent<DedidAdozavJoinClubResponseReceived>;
