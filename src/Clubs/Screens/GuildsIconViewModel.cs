namespace Lexaloo.Clubs;

/// <summary>The shield of a club.</summary>
public sealed class GuildsIconViewModel : ViewModelBase, IEventSubscriber<GuildMetaUpdatedEvent>
{
    private GuildModel? _guild;

    public ExternalTextureRef? IconImage => _guild is null ? null : GuildsUIManager.ShieldOf(_guild.GuildIcon);

    public void OnEvent(GuildMetaUpdatedEvent eventData)
    {
        if (eventData.GuildId == _guild?.GuildId)
            NotifyPropertyChanged(nameof(IconImage));
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        _guild = (GuildModel?)data[0];
        base.InitializeInternal(parent, data);
        Events.Add<GuildMetaUpdatedEvent>(this);
        NotifyPropertyChanged(nameof(IconImage));
    }
}
