namespace Brisko.Core.Platform;

public enum TriState
{
    False = 0,
    True = 1,
    Unknown = 2,
}
