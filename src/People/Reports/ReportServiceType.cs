namespace Lexaloo.People;

/// <summary>What a report is about.</summary>
public enum ReportServiceType
{
    Image = 0,
    Profile = 1,
    Conversation = 2,
    Gameplay = 3,
    Guilds = 4,
}
