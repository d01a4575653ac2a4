using Brisko.Core.Util;

namespace Lexaloo.App;

/// <summary>Where a player sees and decides what is stored about him.</summary>
public interface ICompliancePortal
{
    /// <summary>The player has forbidden that his data are sold. Then nobody offers him scenes.</summary>
    bool HasOptedOutOfSale { get; }

    Task OpenPortalURL(Pid player);
}
