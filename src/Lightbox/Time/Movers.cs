namespace Lightbox;

/// <summary>Calls what moves by itself, once a frame after the tweens. Components that are off leave it.</summary>
internal sealed class Movers
{
    private readonly List<Component?> _moving = [];

    public bool IsEmpty => _moving.Count == 0;

    /// <summary>Does nothing for one that moves already.</summary>
    public void Add<T>(T component)
        where T : Component, IMoving
    {
        if (!_moving.Contains(component))
            _moving.Add(component);
    }

    /// <summary>Those that join meanwhile wait for the next frame.</summary>
    public void Step()
    {
        var count = _moving.Count;
        for (var i = 0; i < count; i++)
        {
            // Leaves first, so that it can be set off again by what it moves and by those after it.
            var component = _moving[i]!;
            _moving[i] = null;
            if (Moves(component) && !_moving.Contains(component))
                _moving[i] = component;
        }
        _moving.RemoveAll(static component => component is null);
    }

    private static bool Moves(Component component)
    {
        try
        {
            return component.IsOn && ((IMoving)component).Move();
        }
        catch (Exception error)
        {
            HostLog.Exception(error, component);
            return false;
        }
    }
}
