namespace Lightbox;

/// <summary>A few words that the desktop shows beside the app's window.</summary>
/// <param name="Key">A notice takes the place of an earlier one with the same key.</param>
/// <param name="Text">As it is, without tags.</param>
/// <param name="Tapped">Comes on the stage's thread.</param>
public sealed record Notice(string Key, string Title, string Text, Action Tapped);
