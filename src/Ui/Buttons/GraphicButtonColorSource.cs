namespace Lexaloo.Ui;

/// <summary>Whose colour a part of a button has.</summary>
public enum GraphicButtonColorSource
{
    /// <summary>Its own.</summary>
    OriginalColor,

    /// <summary>That of a loaded scheme for texts and icons.</summary>
    LoadedElementColor,

    /// <summary>The button's.</summary>
    ButtonColor,
}
