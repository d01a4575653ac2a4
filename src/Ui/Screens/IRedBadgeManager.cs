using Lexaloo.App;

namespace Lexaloo.Ui;

/// <summary>Knows where badges may show at all. Without it, they may show everywhere.</summary>
public interface IRedBadgeManager
{
    bool IsBadgeLocationEnabled(RedBadgeLocation location);
}
