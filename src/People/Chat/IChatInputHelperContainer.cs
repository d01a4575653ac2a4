namespace Lexaloo.People;

/// <summary>The screen around a field for messages.</summary>
public interface IChatInputHelperContainer
{
    /// <summary>Comes with every change of the text.</summary>
    void OnInputUpdated(string updatedText);
}
