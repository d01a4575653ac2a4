/*
 * Names the kinds of content for which ManifestHashesCollection keeps a hash; a new value needs a
 * case in its GetHash and SetHash, because IsEmpty and Update walk through all values.
 */
namespace Lexaloo.Wire;

public enum DLCContentType
{
    Primary = 0,
    Permanent = 1,
    LimitedTime = 2,
}
