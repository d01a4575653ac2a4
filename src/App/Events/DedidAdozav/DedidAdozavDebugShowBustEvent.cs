/*
 * Asks for the bust to be shown, for debugging.
 */
using Lexaloo.Common.Events;

namespace Lexaloo.App;

public sealed class DedidAdozavDebugShowBustEvent : SingletonEvent<DedidAdozavDebugShowBustEvent>;
