/*
 * Signals that a ladder ability was selected, without saying which one.
 */
using Lexaloo.Common.Events;

namespace Lexaloo.App;

public sealed class LegendaryLadderAbilitySelectedEvent : SingletonEvent<LegendaryLadderAbilitySelectedEvent>;
