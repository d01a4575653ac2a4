namespace Lexaloo.Ui;

/// <summary>A dialog in which the player can go on without a connection.</summary>
public interface IPlayedOffline;
