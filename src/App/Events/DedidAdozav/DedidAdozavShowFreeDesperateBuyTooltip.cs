/*
 * Cues the tooltip about the free desperate buy, without its text.
 */
using Lexaloo.Common.Events;

namespace Lexaloo.App;

public sealed class DedidAdozavShowFreeDesperateBuyTooltip : SingletonEvent<DedidAdozavShowFreeDesperateBuyTooltip>;
