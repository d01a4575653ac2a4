/*
 * Signals that the bonus ability screen has closed, without a choice.
 */
using Lexaloo.Common.Events;

namespace Lexaloo.App;

public sealed class LegendaryLadderBonusAbilityScreenClosedEvent
    : SingletonEvent<LegendaryLadderBonusAbilityScreenClosedEvent>;
