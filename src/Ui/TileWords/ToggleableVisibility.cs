using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Hides by its group where there is one, else by putting its object to sleep.</summary>
public class ToggleableVisibility : Component
{
    private Group? _group;
    private bool _isFound;

    /// <summary>Makes a group where there is none.</summary>
    [Set]
    public bool ForceCanvasGroup { get; set; }

    public bool IsVisible => Group is { } group ? group.Alpha > 0 : Object.IsActive;

    private Group? Group
    {
        get
        {
            if (!_isFound)
                _group = Object.Get<Group>() ?? (ForceCanvasGroup ? Object.Add<Group>() : null);
            _isFound = true;
            return _group;
        }
    }

    public void SetVisibility(bool visible)
    {
        if (Group is { } group)
            group.Alpha = visible ? 1 : 0;
        else
            Object.Active = visible;
    }
}
