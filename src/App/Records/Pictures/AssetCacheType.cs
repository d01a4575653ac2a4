namespace Lexaloo.App;

public enum AssetCacheType
{
    ExternalTextureDownload = 0,
}
