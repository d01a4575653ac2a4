using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Makes objects for a list. One of them may change the list as it is made: that follows in the next frame.</summary>
public abstract class UICollectionBinderBase : UIBinderBase
{
    private bool _isStale;
    private bool _isMade;

    public bool IsCurrentlyBinding { get; private set; }

    private protected override bool IsBound => _isMade;

    protected override void OnBind()
    {
        if (IsCurrentlyBinding)
        {
            _isStale = true;
            return;
        }
        IsCurrentlyBinding = true;
        try
        {
            Rebuild();
            _isMade = true;
        }
        finally
        {
            IsCurrentlyBinding = false;
        }
        if (_isStale && Object.IsActive)
            StartRoutine(BindSoon());
        _isStale = false;
    }

    protected abstract void Rebuild();

    private IEnumerator<object?> BindSoon()
    {
        yield return Wait.Frame;
        ForceBind();
    }
}
