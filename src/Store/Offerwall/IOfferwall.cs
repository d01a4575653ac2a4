namespace Lexaloo.Store;

/// <summary>An outside service that pays players for trying what others offer. The back end gives the coins.</summary>
public interface IOfferwall
{
    /// <param name="mayPersonalise">Whether the player has agreed that offers are chosen by what is known of him.</param>
    /// <returns>Whether there are offers now.</returns>
    Task<bool> Connect(HqxId player, bool mayPersonalise);

    /// <summary>Fetches the offers.</summary>
    /// <returns>Whether they can be shown.</returns>
    Task<bool> Request(string placement);

    /// <summary>Ends when the player has closed them.</summary>
    Task Show();
}
