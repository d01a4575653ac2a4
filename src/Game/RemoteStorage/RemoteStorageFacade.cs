namespace Lexaloo.Game;

/// <summary>
/// One feature's part of what follows the player from device to device. Whatever the feature changes there is saved. It
/// waits for the first fetch before it relies on anything.
/// </summary>
public sealed class RemoteStorageFacade<T>(RemoteStorageManager manager)
    where T : RemoteStorageModel.SubModel
{
    /// <summary>Another one after a log-out.</summary>
    public T Model => manager.Model.Model.Model<T>();

    public Task WhenFirstFetchComplete => manager.WhenFirstFetchComplete;
}
