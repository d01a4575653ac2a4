namespace Lexaloo.Ui;

/// <summary>A page on which the player may have something to finish. A link doesn't take it away without asking him.</summary>
public interface IUnfinished
{
    bool IsUnfinished { get; }

    /// <summary>He has been asked, and stays.</summary>
    void GoOn() { }
}
