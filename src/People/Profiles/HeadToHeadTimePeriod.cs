namespace Lexaloo.People;

/// <summary>Of which games two players are compared.</summary>
public enum HeadToHeadTimePeriod
{
    CurrentGame,
    LastGame,
    AllTime,
}
