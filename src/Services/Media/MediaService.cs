/*
 * Adds nothing to its abstract base, but can be created.
 */
namespace Brisko.Plenk.Services.Media;

public sealed class MediaService : MediaServiceBase;
