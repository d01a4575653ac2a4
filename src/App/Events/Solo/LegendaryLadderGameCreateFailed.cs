/*
 * Signals that creating a ladder game failed, without the reason.
 */
using Lexaloo.Common.Events;

namespace Lexaloo.App;

public sealed class LegendaryLadderGameCreateFailed : SingletonEvent<LegendaryLadderGameCreateFailed>;
