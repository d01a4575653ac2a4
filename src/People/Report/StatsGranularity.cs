namespace Lexaloo.People;

/// <summary>Of how long a report tells. Its name is sent.</summary>
public enum StatsGranularity
{
    month,
    year,
}
