namespace Lexaloo.Backend;

/// <summary>What the back end does for one subject of the game. Stands in the list of <see cref="Features"/>.</summary>
public interface IBackendFeature
{
    /// <summary>
    /// Statements that make the feature's own tables. Each runs once in the life of a data file, in this order, so new
    /// ones are added at the end.
    /// </summary>
    IReadOnlyList<string> Schema => [];

    void Map(Routes routes) { }

    /// <summary>At each start of the back end, before anything is answered.</summary>
    void Begin(Call call) { }

    /// <summary>Deletes what the feature knows of an account.</summary>
    void Forget(Call call, HqxId player) { }
}
