namespace Lexaloo.Ui;

/// <summary>An entry of a list whose cell is as high as its text.</summary>
public interface IFittedEntry
{
    string FittedText { get; }

    /// <summary>Besides that of all entries.</summary>
    float SpaceAfter => 0;
}
