/*
 * Waits for the audio group to load, then starts the sound system and mutes it if the player has
 * sound switched off. Each later change of the settings applies the switch again.
 */
using Brisko.Core.QLogger;
using Brisko.EventBus.Interfaces;
using Lexaloo.App;
using Lexaloo.Common.Loading;
using Lexaloo.Common.Tasks;
using Lexaloo.Game;

namespace Lexaloo.Ui;

/// <summary>Starts the sound when its mixer is there, and keeps to the player's switch.</summary>
public sealed class SoundSystemManager : InjectableBase, IEventSubscriber<SettingsUpdatedEvent>
{
    private readonly SoundSystem _soundSystem;
    private readonly SoundAssetLoader _soundAssetLoader;
    private readonly SettingsManager _settings;

    public SoundSystemManager(SoundSystem soundSystem, SoundAssetLoader soundAssetLoader, SettingsManager settings)
    {
        (_soundSystem, _soundAssetLoader, _settings) = (soundSystem, soundAssetLoader, settings);
        // Comes after the fields are set, because the work done on initializing uses them.
        Init(settings);
    }

    public void OnEvent(SettingsUpdatedEvent eventData) => UpdateSoundSystem();

    protected override void InitializeInternal()
    {
        Events.Add<SettingsUpdatedEvent>(this);
        Start().DoNotAwait(Log<SoundSystemManager>.Instance);
    }

    private async Task Start()
    {
        LoadingProfiler.Instance.BeginLoadingStep("WaitForAudioGroup");
        await _soundAssetLoader.PreLoadAudioGroup();
        LoadingProfiler.Instance.EndLoadingStep("WaitForAudioGroup");
        // Starting twice would throw, so a system that already runs is left as it is.
        if (!_soundSystem.IsStarted)
            _soundSystem.Start();
        // Only now do the groups exist; a mute set by an earlier settings event reached none of
        // them.
        UpdateSoundSystem();
    }

    private void UpdateSoundSystem() =>
        _soundSystem.SetMuteSounds(!_settings.SettingCurrentlyEnabled(SettingsListItem.Sound));
}
