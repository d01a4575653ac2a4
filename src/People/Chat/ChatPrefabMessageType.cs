namespace Lexaloo.People;

/// <summary>What an entry of a talk is, which decides how it looks.</summary>
public enum ChatPrefabMessageType
{
    None = 0,
    PlayerText = 1,
    PlayerSticker = 2,
    OtherPlayerText = 3,
    OtherPlayerSticker = 4,

    /// <summary>Who the other one is, above everything.</summary>
    BioContainer = 5,

    SystemMessage = 6,

    /// <summary>A text that would lead out of the game, from somebody whom the player doesn't know yet.</summary>
    LinkHiddenMessage = 7,

    DateTime = 8,
    Typing = 9,

    /// <summary>The player wants to play with anybody in his club.</summary>
    GuildStartGameRequest = 11,

    /// <summary>Another member wants to play.</summary>
    OtherGuildStartGameRequest = 12,

    /// <summary>Somebody wants to join the club.</summary>
    GuildJoinRequest = 13,

    /// <summary>The player's daily puzzle.</summary>
    GuildDailyPuzzleSharedResult = 15,

    /// <summary>That of another member.</summary>
    OtherGuildDailyPuzzleSharedResult = 16,

    /// <summary>How to stay safe.</summary>
    PlayerSafety = 17,

    /// <summary>A word that was played meanwhile.</summary>
    Move = 20,

    /// <summary>Who has written what follows, in a talk of many.</summary>
    MemberName = 21,

    /// <summary>The best words of an hour.</summary>
    OneWordResults = 19,

    /// <summary>What stands above is on its way.</summary>
    Earlier = 22,
}
