namespace Lexaloo.Clubs;

/// <summary>What is wrong with what somebody calls a club, or says about it.</summary>
public enum GuildFormError
{
    DuplicateNameError = 0,
    ProfaneError = 1,
    ShortNameError = 2,

    /// <summary>Too little is left without what nobody sees.</summary>
    StrangeSignsError = 3,
}
