namespace Brisko.DLC;

public interface IGetFreeDiskSpace
{
    /// <returns>The bytes that this app may still use on the volume of the path.</returns>
    long GetFreeDiskSpace(string path);
}
