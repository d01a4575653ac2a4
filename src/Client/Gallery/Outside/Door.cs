namespace Lexaloo.Client.Gallery;

/// <summary>Ways to what doesn't exist on this machine.</summary>
internal enum Door
{
    /// <summary>Links that others can open.</summary>
    Links,

    /// <summary>An account there, with three friends.</summary>
    SocialNetwork,

    /// <summary>Coins for trying what others offer.</summary>
    OfferWall,

    /// <summary>The store in the browser.</summary>
    WebStore,

    /// <summary>The player pays again and again.</summary>
    Subscription,

    /// <summary>A system that asks whether apps may follow the player.</summary>
    TrackingConsent,

    /// <summary>Somebody who learns of players, if they let him.</summary>
    AdPartner,

    /// <summary>A law by which players decide whether their data may be sold.</summary>
    DataSale,

    /// <summary>Somebody who writes to players, if they like that.</summary>
    NewsByMail,

    /// <summary>The game as it was at first.</summary>
    FirstEdition,
}
