/*
 * Offers three vibrations, each bound to a fixed type, and sends them through Trigger. That plays
 * one only while both the Exvo switch and the player's own, kept in the model, are on.
 */
using Lexaloo.App;
using Lexaloo.Common.Enumerations;
using Lexaloo.Game;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Lets the player feel taps and drags, if they want to.</summary>
public sealed class HapticsManager : InjectableBaseWithModel<HapticsManagerModel>, IHapticsManager
{
    private readonly ExvoManager _exvoManager;

    public HapticsManager(ExvoManager exvoManager)
    {
        _exvoManager = exvoManager;
        Init(exvoManager);
    }

    /// <summary>The player's own switch.</summary>
    public bool SettingsEnabled
    {
        get => Model.SettingsEnabled;
        set
        {
            // The model changes first, so that Save finds the new value.
            Model.SettingsEnabled = value;
            Save();
        }
    }

    public bool IsExvoEnabled => _exvoManager.IsOn(ExvoOptimizations.Haptics);

    public void Impact(float delay = 0) => Trigger(HapticFeedbackType.KeyboardTap, delay);

    public void Selection(float delay = 0) => Trigger(HapticFeedbackType.ImpactHeavy, delay);

    public void Notification(float delay = 0) => Trigger(HapticFeedbackType.NotificationSuccess, delay);

    private void Trigger(HapticFeedbackType type, float delay)
    {
        // Asked now and not again after the delay: a vibration already waiting still plays if the
        // player switches them off meanwhile.
        if (!IsExvoEnabled || !SettingsEnabled)
            return;
        if (delay > 0)
            Tweens.Call(delay, () => Haptics.Play(type.GetEnumStringValue()));
        else
            Haptics.Play(type.GetEnumStringValue());
    }
}
