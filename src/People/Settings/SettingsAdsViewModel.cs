using Lexaloo.Store;

namespace Lexaloo.People;

/// <summary>Lies behind the page on which the player decides who may learn of him, and goes with it.</summary>
public sealed class SettingsAdsViewModel : DialogViewModelBase
{
    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Ask().DoNotAwait(Log<SettingsAdsViewModel>.Instance);
    }

    private async Task Ask()
    {
        var problem = await ModelRoot.AdsManager.ShowCMPSettings();
        if (!this.IsAlive())
            return;
        Close();
        if (problem is null)
            return;
        Log<SettingsAdsViewModel>.Warn("The player couldn't decide who may know of him: {0}", problem);
        ModelRoot.DialogManager.SpawnStandardErrorDialog();
    }
}
