/*
 * Shows one streak level, with its days and large icon looked up in StreaksUIManager by the level
 * given at initialization.
 */
namespace Lexaloo.People;

/// <summary>A flame, and the days that it takes.</summary>
public sealed class StreaksThresholdViewModel : ViewModelBase
{
    private int _level;

    public int Days => ModelRoot.StreaksUIManager.GetThresholdForLevel(_level);

    public AssetRef<object>? Image => ModelRoot.StreaksUIManager.GetIconForLevel(_level, useLargeImage: true);

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        // Must be a boxed int; null or another type throws.
        _level = (int)data[0]!;
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}
