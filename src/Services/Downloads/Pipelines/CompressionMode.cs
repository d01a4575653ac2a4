namespace Brisko.DLC;

public enum CompressionMode
{
    Compress = 0,
    Decompress = 1,
}
