/*
 * Asks for the card state to be reset; names no card.
 */
using Lexaloo.Common.Events;

namespace Lexaloo.App;

public sealed class DedidAdozavResetCardStateEvent : SingletonEvent<DedidAdozavResetCardStateEvent>;
