using Brisko.DLC;

namespace Quondle.DLC;

public sealed class QuondleGetFreeDiskSpace : IGetFreeDiskSpace
{
    public long GetFreeDiskSpace(string path)
    {
        // A folder that is still to be made will be on the volume of the one above it.
        var folder = Path.GetFullPath(path);
        while (!Directory.Exists(folder) && Path.GetDirectoryName(folder) is { } parent)
            folder = parent;
        return new DriveInfo(folder).AvailableFreeSpace;
    }
}
