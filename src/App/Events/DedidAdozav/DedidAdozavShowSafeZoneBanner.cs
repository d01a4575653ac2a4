/*
 * Cues the safe zone banner, without saying which zone.
 */
using Lexaloo.Common.Events;

namespace Lexaloo.App;

public sealed class DedidAdozavShowSafeZoneBanner : SingletonEvent<DedidAdozavShowSafeZoneBanner>;
