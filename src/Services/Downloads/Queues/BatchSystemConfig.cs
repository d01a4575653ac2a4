/*
 * Carries the optional logger that the batch queues and their scheduler share.
 */
namespace Brisko.DLC;

public sealed record BatchSystemConfig(IFormatLogger? Logger);
