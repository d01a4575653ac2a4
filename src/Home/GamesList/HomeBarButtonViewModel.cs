namespace Lexaloo.Home;

/// <summary>Leads from the games to a feature, and says whether there is something new.</summary>
public sealed class HomeBarButtonViewModel : ViewModelBase
{
    private IHomeBarFeature _feature = null!;

    public IAssetRef<object>? Icon =>
        ModelRoot.Plenk.Get<IProtoDatabase>().GetDataByTypeAndId<ProtoHomeBarButton>(_feature.HomeBarButtonId)?.IconRef;

    public NotificationBadgeModel Badge => _feature.HomeBarBadge;

    public void OnPress() => _feature.OpenFromHomeBar();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out _feature))
            return;
        base.InitializeInternal(parent, data);
        NotifyPropertyChanged(nameof(Icon));
        NotifyPropertyChanged(nameof(Badge));
    }
}
