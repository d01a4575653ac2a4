using Brisko.Core.Util;

namespace Lexaloo.App;

/// <summary>Where a player sees and decides what is stored about him.</summary>
public interface ICompliancePortal
{
    Task OpenPortalURL(Pid player);
}
