namespace Lexaloo.People;

/// <summary>What the law of a player's home says about his data, by the names of an experiment's variants.</summary>
public enum CCPAStatus
{
    Control = 0,
    DefaultOff = 1,
    HoldOut = 2,
    InCaNoStatus = 3,
    OptedIn = 4,
    OptedOut = 5,
}
