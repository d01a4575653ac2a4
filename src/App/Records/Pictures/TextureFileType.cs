namespace Lexaloo.App;

public enum TextureFileType
{
    PNG = 0,
    JPG = 1,
}
