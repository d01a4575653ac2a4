/*
 * Asks for the rewards rack to be updated; carries no rewards.
 */
using Lexaloo.Common.Events;

namespace Lexaloo.App;

public sealed class DedidAdozavUpdateRewardsRackEvent : SingletonEvent<DedidAdozavUpdateRewardsRackEvent>;
