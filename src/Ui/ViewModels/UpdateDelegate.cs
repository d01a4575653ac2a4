using Lexaloo.Common.Scenes;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Lets code that is no component hear of each frame.</summary>
public sealed class UpdateDelegate : Component, IStep
{
    public event Action? UpdateEvent;

    public static void RegisterForUpdate(SceneObject go, Action handler) =>
        go.GetOrAddComponent<UpdateDelegate>().UpdateEvent += handler;

    /// <summary>The last one who leaves takes the component along.</summary>
    public static void DeregisterForUpdate(SceneObject go, Action handler)
    {
        if (go.Get<UpdateDelegate>() is not { } updates)
            return;
        updates.UpdateEvent -= handler;
        if (updates.UpdateEvent is null)
            updates.Destroy();
    }

    void IStep.Step() => UpdateEvent?.Invoke();
}
