using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Switches a component of each object, where it has one.</summary>
public abstract class UIComponentSwitchBinderBase<T> : UIStateSwitchBinderBase
    where T : Component
{
    protected abstract void Process(T? component, bool stateMatch);

    protected sealed override void Process(SceneObject go, bool active) => Process(go.Get<T>(), active);
}
