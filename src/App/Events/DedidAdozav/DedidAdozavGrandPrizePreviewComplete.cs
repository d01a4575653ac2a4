/*
 * Signals that the grand prize preview is over.
 */
using Lexaloo.Common.Events;

namespace Lexaloo.App;

public sealed class DedidAdozavGrandPrizePreviewComplete : SingletonEvent<DedidAdozavGrandPrizePreviewComplete>;
