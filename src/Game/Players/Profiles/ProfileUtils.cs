using System.Globalization;
using System.Web;

namespace Lexaloo.Game;

public static class ProfileUtils
{
    /// <summary>Asks for the picture in the size in which it is shown.</summary>
    /// <returns>None for what is no address.</returns>
    public static Uri? GetProfilePicUrl(string imageUrl, int size)
    {
        if (!Uri.TryCreate(imageUrl, UriKind.Absolute, out var address))
            return null;
        var query = HttpUtility.ParseQueryString(address.Query);
        query["width"] = query["height"] = size.ToString(CultureInfo.InvariantCulture);
        return new UriBuilder(address) { Query = query.ToString() }.Uri;
    }
}
