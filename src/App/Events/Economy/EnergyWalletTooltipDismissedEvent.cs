/*
 * Signals that the player's energy wallet tooltip has been dismissed.
 */
using Lexaloo.Common.Events;

namespace Lexaloo.App;

public sealed class EnergyWalletTooltipDismissedEvent : SingletonEvent<EnergyWalletTooltipDismissedEvent>;
