using Brisko.Core.Util;

namespace Lexaloo.People;

/// <summary>Clubs, where a blocked one goes on reading.</summary>
public interface IBlockClubs
{
    bool IsClubmate(Pid player);
}
