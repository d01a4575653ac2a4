using Lexaloo.Common.Json;
using Newtonsoft.Json;

namespace Lexaloo.Events;

/// <summary>
/// What the player has done of the puzzles of one kind. He finds it after a log-out and on his other devices, until the next
/// puzzle comes.
/// </summary>
internal sealed class PuzzleNotes(RemoteStorageManager storage, string kind)
{
    private readonly RemoteStorageFacade<RemoteStorageModel.Puzzles> _remote =
        storage.Facade<RemoteStorageModel.Puzzles>();

    /// <summary>Also when they come from another device. After a log-out there are others to listen to.</summary>
    public event EventHandler<EventArgs?> Changed
    {
        add => _remote.Model.Notes.Changed += value;
        remove => _remote.Model.Notes.Changed -= value;
    }

    /// <summary>Before that, what other devices have written may take the place of what is written here.</summary>
    public Task WhenKnown => _remote.WhenFirstFetchComplete;

    public List<T> Read<T>(string puzzle)
        where T : class
    {
        var start = KeyOf<T>(puzzle, "");
        return
        [
            .. _remote
                .Model.Notes.Where(note => note.Key.StartsWith(start, StringComparison.Ordinal))
                .Select(static note =>
                    JsonConvert.DeserializeObject<T>(note.Value, LexaJsonSerializer.LocalStorageSettings)
                )
                .OfType<T>(),
        ];
    }

    /// <param name="about">Of notes of the same type about the same the latest counts.</param>
    public void Write<T>(string puzzle, object about, T note)
        where T : class =>
        _remote.Model.Notes[KeyOf<T>(puzzle, about)] = JsonConvert.SerializeObject(
            note,
            LexaJsonSerializer.LocalStorageSettings
        );

    public void Erase<T>(string puzzle, object about)
        where T : class
    {
        var key = KeyOf<T>(puzzle, about);
        // What is missing here would come back from another device, and an empty note takes the place of the one there.
        if (_remote.Model.Notes.ContainsKey(key))
            _remote.Model.Notes[key] = "";
    }

    public bool IsErased<T>(string puzzle, object about)
        where T : class => _remote.Model.Notes.TryGetValue(KeyOf<T>(puzzle, about), out var note) && note == "";

    public void EraseOthers(string puzzle)
    {
        foreach (var key in _remote.Model.Notes.Keys.ToList())
            if (
                key.StartsWith($"{kind}/", StringComparison.Ordinal)
                && !key.StartsWith($"{kind}/{puzzle}/", StringComparison.Ordinal)
            )
                _remote.Model.Notes.Remove(key);
    }

    /// <summary>How much of this help was paid for and came too late for its puzzle. It is there for the next one.</summary>
    public int CountHelpLeft(string help) => _remote.Model.HelpLeft.GetValueOrDefault($"{kind}/{help}");

    public void LeaveHelp(string help) => _remote.Model.HelpLeft[$"{kind}/{help}"] = CountHelpLeft(help) + 1;

    /// <returns>Whether there was some.</returns>
    public bool TakeHelpLeft(string help)
    {
        var count = CountHelpLeft(help);
        if (count > 0)
            _remote.Model.HelpLeft[$"{kind}/{help}"] = count - 1;
        return count > 0;
    }

    private string KeyOf<T>(string puzzle, object about) => $"{kind}/{puzzle}/{typeof(T).Name}/{about}";
}
