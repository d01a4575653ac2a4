namespace Lexaloo.Ui;

/// <summary>On the camera of a dialog that stands beside the main screen where there is room.</summary>
public interface ISecondaryCamera
{
    bool IsOn { get; }

    /// <summary>There is room now.</summary>
    bool IsSidePanel { get; }
}
