namespace Lexaloo.People;

/// <summary>A film.</summary>
public sealed class CommsCenterVideoModuleViewModel : CommsCenterModuleViewModel<CommsVideoModuleDataModel>
{
    private int _playCount;
    private bool _hasStartedViewing;

    [Set, RequireField]
    public Box VideoPlayerRect { get; set; } = null!;

    public VideoPlayerDataModel VideoPlayerData { get; private set; }

    // Words and squares are those of the player's language. British players have the English ones.
    private string Address =>
        (
            LocUtils.GetCurrentLocaleCode() == LocaleCode.GB
                ? Module.Source
                : LocUtils.SuffixAddressWithLoc(Module.Source)
        ) ?? "";

    protected override void Show()
    {
        VideoPlayerData = new(Address)
        {
            Autoplay = Module.Autoplay ?? true,
            EnableControls = Module.Controls ?? true,
            ShouldRepeat = Module.Repeat ?? false,
            // Who has switched off the game's sounds can still switch on that of the film.
            InitialVolume = ModelRoot.SettingsManager.SettingCurrentlyEnabled(SettingsListItem.Sound)
                ? Module.StartVolume ?? 1
                : 0,
            Poster = NewsPictures.Find(Module.PosterUri),
            PrepareCallback = OnPrepared,
            OnPlay = OnPlay,
            OnPause = _ => CommsCenterTaxonomy.CommsVideoPausePressed(Module.ModuleId, _playCount),
            OnQuartileViewed = quartile =>
                CommsCenterTaxonomy.CommsVideoProgress(Module.ModuleId, _playCount, quartile),
        };
        NotifyPropertyChanged(nameof(VideoPlayerData));
    }

    // On the whole screen it has another size, and the page keeps its room.
    private void OnPrepared(bool isThere)
    {
        if (!isThere || VideoPlayerRect.Object.Above<CommsCenterVideoModuleViewModel>() != this)
            return;
        Object.Get<LayoutElement>()!.PreferredHeight = VideoPlayerRect.Area.Height;
        TellReady();
    }

    private void OnPlay(bool fromUserInput)
    {
        if (!_hasStartedViewing)
            CommsCenterTaxonomy.CommsVideoStartedViewing(Module.ModuleId);
        _hasStartedViewing = true;
        if (!fromUserInput)
            return;
        _playCount++;
        CommsCenterTaxonomy.CommsVideoPlayedPress(Module.ModuleId, _playCount);
    }
}
