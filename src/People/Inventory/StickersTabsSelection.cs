namespace Lexaloo.People;

/// <summary>Which stickers the player looks at.</summary>
public enum StickersTabsSelection
{
    All = 0,
    Owned = 1,
    ToEarn = 2,
}
