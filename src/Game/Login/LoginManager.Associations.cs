/*
 * Each time a player enters, his guest, Playmoot and Facebook ids are reported to the taxonomy,
 * and the saved model keeps a key for each so that a later entry doesn't repeat it.
 */
using System.Globalization;
using Brisko.Core.Util;

namespace Lexaloo.Game;

// Which ids belong to the same player, told once for each.
public sealed partial class LoginManager
{
    private static readonly Snid Playmoot = new(22, "Playmoot");

    private void TrackPostAuthIdAssociations()
    {
        foreach (var guest in AnonymousPids)
            TrackAssociationIfNecessary(Snid.Anonymous, guest.Value);
        TrackAssociationIfNecessary(Playmoot, HqxId.Value);
        if (StringUtil.TryParseInvariant(FacebookId, out long known))
            TrackAssociationIfNecessary(Snid.Facebook, known);
    }

    private void TrackAssociationIfNecessary(Snid snid, long idToTrack)
    {
        // Pid is part of the key, so Enter must change the state to logged in first.
        var key = string.Create(CultureInfo.InvariantCulture, $"{(int)snid}:{Pid}:{idToTrack}");
        if (!(Model.TrackedIdAssociation ??= []).Add(key))
            return;
        LoginTaxonomy.TrackSocialNetworkIdMapping(snid, idToTrack);
        Save();
    }
}
