/*
 * Cues the first-time tooltip about energy in the solo challenge.
 */
using Lexaloo.Common.Events;

namespace Lexaloo.App;

public sealed class SoloChallengeEnergyTooltipFtueEvent : SingletonEvent<SoloChallengeEnergyTooltipFtueEvent>;
