namespace Lexaloo.Ui;

/// <summary>A dialog that the player only watches, or that tells him how something has ended and opens what he has won. Banners wait for its end.</summary>
public interface IShow;
