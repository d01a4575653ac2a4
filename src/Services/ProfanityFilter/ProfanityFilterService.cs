/*
 * Adds nothing to its abstract base, but can be created.
 */
namespace Brisko.Plenk.Services.ProfanityFilter;

public sealed class ProfanityFilterService : ProfanityFilterServiceBase;
