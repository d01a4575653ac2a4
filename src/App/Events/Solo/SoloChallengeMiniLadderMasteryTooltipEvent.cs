/*
 * Cues the mastery tooltip on the solo challenge's mini ladder.
 */
using Lexaloo.Common.Events;

namespace Lexaloo.App;

public sealed class SoloChallengeMiniLadderMasteryTooltipEvent
    : SingletonEvent<SoloChallengeMiniLadderMasteryTooltipEvent>;
