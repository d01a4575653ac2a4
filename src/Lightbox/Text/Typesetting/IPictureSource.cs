namespace Lightbox.Typesetting;

/// <summary>Pictures that stand in a text for characters which no font draws in colour.</summary>
internal interface IPictureSource
{
    /// <summary>The picture for a whole character with its modifiers, or null.</summary>
    Texture? Find(ReadOnlySpan<char> character);
}
