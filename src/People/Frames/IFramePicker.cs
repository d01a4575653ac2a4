namespace Lexaloo.People;

/// <summary>Shows frames, of which one can be tapped.</summary>
public interface IFramePicker
{
    void OnFrameSelected(FrameInfo frame);

    /// <summary>Whether something is said about it.</summary>
    bool IsSelected(FrameInfo frame) => false;
}
