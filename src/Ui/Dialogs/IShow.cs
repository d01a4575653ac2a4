namespace Lexaloo.Ui;

/// <summary>A dialog that the player only watches, or that opens or tells what he has won. Banners wait for its end.</summary>
public interface IShow;
