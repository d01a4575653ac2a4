namespace Lexaloo.Ui;

public interface IGameboardManager
{
    /// <summary>Whether the player is in a game against another person.</summary>
    bool IsAgainstPerson { get; }
}
