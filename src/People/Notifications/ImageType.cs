namespace Lexaloo.People;

/// <summary>What a banner has for a picture.</summary>
public enum ImageType
{
    None,
    Icon,
    ProfilePic,
    Counter,
    IconWith2Layers,
    CircularProgressBar,
}
