/*
 * Cues the animation of a card icon to the reward rack.
 */
using Lexaloo.Common.Events;

namespace Lexaloo.App;

public sealed class DedidAdozavAnimateCardIconToRewardRackEvent
    : SingletonEvent<DedidAdozavAnimateCardIconToRewardRackEvent>;
