namespace Lexaloo.ContentTool;

/// <summary>What changes in a film at a time: a picture file, and its place in the whole, from the upper left.</summary>
internal sealed record FilmPicture(byte[] File, double At, int Left, int Top, int Width, int Height);
