namespace Lexaloo.Home;

/// <summary>With whom the player moved last.</summary>
public sealed class AutoStartReactModel
{
    /// <summary>Empty when there is nobody to go on with.</summary>
    public HqxId OpponentId { get; set; }

    /// <summary>He may not want another game.</summary>
    public bool HasTurnedAway { get; set; }

    public string OpponentName { get; set; } = "";

    public LocaleCode Language { get; set; }

    /// <summary>In Unix seconds.</summary>
    public long TimeOfLastMove { get; set; }

    /// <summary>The game with which it goes on; 0 before there is one.</summary>
    public long CreatedGameId { get; set; }
}
