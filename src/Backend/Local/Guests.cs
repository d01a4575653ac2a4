using System.Diagnostics;

namespace Lexaloo.Backend;

/// <summary>The processes of the clients, for whose sake the back end runs.</summary>
internal sealed class Guests
{
    private readonly Dictionary<int, Process> _processes = [];
    private bool _haveCome;

    public void Add(int id)
    {
        lock (_processes)
        {
            _haveCome = true;
            if (_processes.TryGetValue(id, out var known) && !known.HasExited)
                return;
            try
            {
                _processes[id] = Process.GetProcessById(id);
            }
            catch (ArgumentException)
            {
                // It has ended meanwhile.
            }
        }
    }

    /// <summary>Whether there were some, and all have ended.</summary>
    public bool HaveLeft
    {
        get
        {
            lock (_processes)
                return _haveCome && _processes.Values.All(process => process.HasExited);
        }
    }
}
