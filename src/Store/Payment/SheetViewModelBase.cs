using Lexaloo.Common.Scenes;

namespace Lexaloo.Store;

/// <summary>Lies above all dialogs. It comes by the clip beside it, and goes by the same one backwards.</summary>
public abstract class SheetViewModelBase : ViewModelBase, IBackButtonHandler
{
    private BackButtonStack? _keys;
    private IBackButtonHandler? _below;

    public abstract bool OnBackButton();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        _keys = ModelRoot.BackButtonManager.BackButtonStack;
        _below = _keys.InputDisablerHandler;
        _keys.InputDisablerHandler = this;
    }

    protected override void OnDestroyed()
    {
        GiveKeysBack();
        base.OnDestroyed();
    }

    protected void Leave()
    {
        if (!this.IsAlive() || _keys is null)
            return;
        GiveKeysBack();
        Object.GetOrAddComponent<Group>().SwallowsTouches = true;
        var motion = Object.Get<ClipPlayer>()!;
        motion[motion.Default!.Name]!.Speed = -1;
        motion.Play();
        StartRoutine(End());

        IEnumerator<object?> End()
        {
            yield return Wait.Until(() => !motion.IsPlaying);
            Object.Destroy();
        }
    }

    private void GiveKeysBack()
    {
        if (_keys?.InputDisablerHandler == this)
            _keys.InputDisablerHandler = _below;
        _keys = null;
    }
}
