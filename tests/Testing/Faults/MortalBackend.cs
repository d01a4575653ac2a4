using Lexaloo.Backend;

namespace Lexaloo.Tests;

/// <summary>One in this process, which dies and comes back within milliseconds.</summary>
public sealed class MortalBackend : IMortalBackend
{
    private readonly string _folder = Directory.CreateTempSubdirectory("lexaloo-").FullName;
    private readonly Lock _lock = new();
    private readonly TimeProvider _clock;
    private int _lives;
    private LocalBackend _living;

    public MortalBackend(TimeProvider? clock = null)
    {
        _clock = clock ?? TimeProvider.System;
        _living = Start(Directory.CreateDirectory(Path.Combine(_folder, "0")).FullName);
    }

    public string Address => Living.Address;

    public LocalBackend Living
    {
        get
        {
            lock (_lock)
                return _living;
        }
    }

    public void Do(Action<Call> work)
    {
        lock (_lock)
            _living.Do(work);
    }

    public void Kill()
    {
        lock (_lock)
        {
            var dead = _living;
            var next = Path.Combine(_folder, $"{++_lives}");
            dead.Do(_ =>
            {
                Directory.CreateDirectory(next);
                foreach (var file in Directory.GetFiles(dead.Options.Folder!))
                    File.Copy(file, Path.Combine(next, Path.GetFileName(file)));
                dead.IsDisposed = true;
            });
            _living = Start(next);
            dead.Dispose();
            Directory.Delete(dead.Options.Folder!, recursive: true);
        }
    }

    public void Dispose()
    {
        Living.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    private LocalBackend Start(string folder) =>
        LocalBackend.Start(
            new BackendOptions
            {
                Folder = folder,
                Content = TestContent.Backend,
                Clock = _clock,
            }
        );
}
