namespace Lexaloo.Ui;

/// <summary>A dialog on the way to a place. Who has turned to something else meanwhile doesn't go there any more.</summary>
public interface INowOrNever;
