using Lightbox;

namespace Lexaloo.Client.FirstTable;

/// <summary>One of several things to choose from. The chosen one shows its mark.</summary>
public sealed class Choice : Component
{
    private Color _color;

    [Set]
    public SceneObject? Mark { get; set; }

    [Set]
    public Label? Text { get; set; }

    [Set]
    public Color ChosenColor { get; set; }

    public bool IsChosen
    {
        set
        {
            Mark!.Active = value;
            Text!.Color = value ? ChosenColor : _color;
        }
    }

    protected override void OnCreated() => _color = Text!.Color;
}
