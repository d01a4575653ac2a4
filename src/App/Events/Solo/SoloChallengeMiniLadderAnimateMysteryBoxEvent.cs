/*
 * Cues the mystery box animation on the mini ladder.
 */
using Lexaloo.Common.Events;

namespace Lexaloo.App;

public sealed class SoloChallengeMiniLadderAnimateMysteryBoxEvent
    : SingletonEvent<SoloChallengeMiniLadderAnimateMysteryBoxEvent>;
